#include "engine/drawing/material.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/base/value.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/texture.h"
#include "engine/scene/field_types.h"

namespace engine {

namespace {

void SetProperty(Material& material, const std::string& name, const Value& value, FieldReader& reader) {
    if (value.isNumber()) return material.Set(name, static_cast<float>(value.asNumber()));
    if (value.isList()) {
        std::vector<float> numbers;
        FieldTypeOf<std::vector<float>>().Read(&numbers, value, reader);
        return material.Set(name, std::move(numbers));
    }
    if (value.asText().starts_with('#')) {
        Color color;
        FieldTypeOf<Color>().Read(&color, value, reader);
        return material.Set(name, color);
    }
    Ref<Texture> texture;
    FieldTypeOf<Ref<Texture>>().Read(&texture, value, reader);
    material.Set(name, texture);
}

Ref<Asset> ReadMaterial(std::string_view bytes, const std::string& path) {
    const Value file = ReadJson(bytes);
    FieldReader reader(path);
    Ref<Material> material = Material::Create(file["shader"].asText());
    for (const auto& [name, value] : file.asRecord()) {
        FieldReader::Step step(reader, name);
        if (name != "shader") SetProperty(*material, name, value, reader);
    }
    return material;
}
ASSET(Material, ReadMaterial, ".material");

}  // namespace

Ref<Material> Material::Create(std::string shader) {
    Ref<Material> material = new Material;
    material->shader(std::move(shader));
    return material;
}

Ref<Material> Material::Copy() const {
    Ref<Material> copy = Create(shaderName_);
    static_cast<PropertyBlock&>(*copy) = *this;
    return copy;
}

void Material::shader(std::string name) {
    shaderName_ = std::move(name);
    shader_ = Shader::Plain();
    if (shaderName_.empty()) return;
    if (Ref<Shader> found = Resources::Load<Shader>("Shaders/" + shaderName_)) {
        shader_ = found;
    } else {
        LogError("There is no shader \"{}\"", shaderName_);
    }
}

template <class T>
const T* Material::Find(std::string_view name) const {
    const T* own = Get<T>(name);
    return own ? own : shader_->defaults().Get<T>(name);
}

float Material::GetFloat(std::string_view name) const {
    const auto* numbers = Find<std::vector<float>>(name);
    return numbers ? numbers->front() : 0;
}

Color Material::GetColor(std::string_view name) const {
    const auto* numbers = Find<std::vector<float>>(name);
    if (!numbers || numbers->size() < 4) return {};
    return {(*numbers)[0], (*numbers)[1], (*numbers)[2], (*numbers)[3]};
}

Ref<Texture> Material::GetTexture(std::string_view name) const {
    const auto* texture = Find<Ref<Texture>>(name);
    return texture ? *texture : nullptr;
}

}  // namespace engine
