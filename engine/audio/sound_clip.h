// A sound of the package.
#pragma once

#include <memory>

#include "engine/base/listed.h"
#include "engine/storage/resources.h"

namespace engine {

struct Recording;

// Loading one is quick: it is decoded while it plays, and stays decoded until ForgetUnheard.
class SoundClip final : public Asset {
 public:
    // In seconds.
    double length() const;

    // Gives back the memory of all that no track has now. It is decoded again when it sounds next.
    static void ForgetUnheard();

    std::shared_ptr<Recording> recording;

 private:
    Listed<SoundClip> listed_{this};
};

}  // namespace engine
