// A line in the list of other games: icon, name, what it is about, and a button that opens it.
#pragma once

#include <string>

#include "engine/ui/button.h"
#include "engine/ui/raw_image.h"
#include "engine/ui/text.h"

namespace game {

using namespace engine;

struct DisplayModel;

class TableItemScript final : public Component {
 public:
    Ref<RawImage> icon;
    Ref<Text> appName, desc, buttonText;
    Ref<Button> installButton;

    FIELDS(icon, appName, desc, buttonText, installButton)

    void Setup(const DisplayModel& dm, int index);
};

// Makes it all that a button does to open another game, or its page in a store.
void OpenOnClick(Button& button, const std::string& launchUrl);

}  // namespace game
