#include "engine/skeleton/skeleton_image.h"

#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"

namespace engine {

COMPONENT(SkeletonImage, "Engine.SkeletonImage");

void SkeletonImage::Paint(Painter& painter, Color shown) {
    const auto* body = object().Get<SkeletonBody>();
    if (!body) return;
    SkeletonPart::Draw(painter, body->placement(), shown, [&](int part) { BeginPart(painter, part); });
}

}  // namespace engine
