// What is done to each picture after everything is drawn, like light. The launch installs one for the whole
// game.
#pragma once

#include <utility>

#include "engine/scene/settings.h"

namespace game {

using namespace engine;

class RenderPipelineAsset final : public Asset {
 public:
    // Null until one is installed.
    static Ref<RenderPipelineAsset> Installed() { return installed_; }
    static void Install(Ref<RenderPipelineAsset> pipeline) { installed_ = std::move(pipeline); }

    // It has no settings of its own yet.
    template <class Self>
    static void ListFields(FieldList&) {}

 private:
    static inline Ref<RenderPipelineAsset> installed_;
};

}  // namespace game
