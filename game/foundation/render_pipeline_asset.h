// What is done to each picture after everything is drawn, like light. The launch installs one for the whole
// game.
#pragma once

#include <vector>

#include "engine/scene/settings.h"

namespace game {

using namespace engine;

// One of the things that are done.
class RenderFeature : public Asset {
 public:
    // Makes it ready, whenever its pipeline is installed.
    virtual void Create() = 0;
};

class RenderPipelineAsset final : public Asset {
 public:
    std::vector<Ref<RenderFeature>> features;

    FIELDS(features)

    // Null until one is installed.
    static Ref<RenderPipelineAsset> Installed() { return installed_; }
    static void Install(Ref<RenderPipelineAsset> pipeline);

 private:
    static inline Ref<RenderPipelineAsset> installed_;
};

}  // namespace game
