#include "engine/scene/template.h"

#include "engine/scene/blueprint.h"
#include "engine/scene/stage.h"

namespace engine {

namespace {

Ref<Asset> ReadTemplate(std::string_view bytes, const std::string& path) {
    return new Template(Blueprint::OfTemplate(ReadJson(bytes), path));
}

ASSET(Template, ReadTemplate, ".prefab");

}  // namespace

Template::Template(Blueprint blueprint)
    : blueprint_(std::make_unique<const Blueprint>(std::move(blueprint))) {}
Template::~Template() = default;

SceneObject* Template::Make(SceneObject* parent) const {
    const auto roots = [&] {
        const Resources::Beside beside(*this);
        return blueprint_->Build([&](const std::string& name) { return Stage::CreateAsleep(name, parent); });
    }();
    if (roots.empty()) return nullptr;
    Stage::Wake(roots);
    return roots.front();
}

}  // namespace engine
