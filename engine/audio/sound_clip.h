// A sound of the package.
#pragma once

#include <memory>

#include "engine/storage/resources.h"

namespace engine {

struct Recording;

// Loading one is quick: it is decoded while it first plays, and stays decoded for as long as it is used.
class SoundClip final : public Asset {
 public:
    // In seconds.
    double length() const;

    std::shared_ptr<Recording> recording;
};

}  // namespace engine
