// A row of dots, one for each page; a tap on one goes there.
#pragma once

#include <vector>

#include "engine/pointer/handlers.h"
#include "engine/ui/image.h"

namespace game {

using namespace engine;

// What has pages to show.
class IPage {
 public:
    virtual ~IPage() = default;
    virtual void ShowPage(int index) = 0;
};

class PageIndicator final : public Component, public HandlesClick {
 public:
    // A dot, and that of the page that is shown.
    Ref<Sprite> defaultState, selectedState;
    // Do the dots answer to taps?
    bool interactive = true;
    // Free between the dots that it makes, and what they are painted with.
    float space = 0;
    Ref<Material> material;

    FIELDS(defaultState, selectedState, interactive, space, material)

    Ref<IPage> m_IPage;

    void ShowPage(int pageIndex);
    // Makes that many dots, unless some were placed below it before.
    void Build(int count);
    void OnPageItemClick(const SceneObject& dot);
    void OnPointerClick(PointerEvent& event) override;

 private:
    // A page need not have a dot.
    void ShowDot(int page, const Ref<Sprite>& state);

    int m_prevPage = 0;
    // Those that it made.
    std::vector<Ref<Image>> children;
};

}  // namespace game
