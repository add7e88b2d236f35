#include "game/spare/data/dynamic_texture_holder.h"

#include <algorithm>
#include <utility>

#include "engine/ui/ui_rect.h"
#include "game/spare/data/dynamic_texture_setting.h"

namespace game::PVLibraryTarnDynamicTexture {

COMPONENT(DynamicTextureHolder, "PVLibraryTarnDynamicTexture.DynamicTextureHolder");

// --- What is shown

void DynamicTextureHolder::dynamicTextureAsset(Ref<DynamicTexture> asset) {
    if (asset != dynamicTexture) _spriteName.clear();
    dynamicTexture = std::move(asset);
    if (!mainTexture()) return;
    if (IAdapter* drawn = currentAdapter()) drawn->SetTexture(mainTexture(), isAutoNativeSize);
}

void DynamicTextureHolder::spriteName(std::string name) {
    if (!dynamicTexture) return;
    _spriteName = std::move(name);
    const auto info = dynamicTexture->GetSpriteInfo(_spriteName);
    if (IAdapter* drawn = currentAdapter()) drawn->SetSprite(info ? info->sprite : nullptr, isAutoNativeSize);
}

void DynamicTextureHolder::SetContent(const Ref<DynamicTexture>& asset, std::string name) {
    dynamicTextureAsset(asset);
    if (asset) spriteName(name.empty() ? asset->name : std::move(name));
}

IAdapter* DynamicTextureHolder::currentAdapter() {
    if (adapter_) return adapter_.get();
    if (const auto settings = DynamicTextureSettingAsset::Instance())
        adapter_ = settings->CreateAdapterDelegate(*this);
    return adapter_.get();
}

void DynamicTextureHolder::ResetAdapter() {
    adapter_ = nullptr;
    dynamicTextureAsset(dynamicTexture);
    spriteName(_spriteName);
}

Rect DynamicTextureHolder::rect() {
    const bool isKnown = spriteInfo_ && spriteInfo_->name == _spriteName;
    if (!isKnown && dynamicTexture && !_spriteName.empty())
        spriteInfo_ = dynamicTexture->GetSpriteInfo(_spriteName);
    return spriteInfo_ ? spriteInfo_->rect : Rect();
}

Vec2 DynamicTextureHolder::offset() {
    if (!dynamicTexture) return {0, 0};
    IAdapter* drawn = currentAdapter();
    const Vec2 whole =
        dynamicTexture->GetCenterOffset(dynamic_cast<Adapters::RawImageAdapter*>(drawn) != nullptr);
    const bool showsSprite =
        dynamic_cast<Adapters::ImageAdapter*>(drawn) || dynamic_cast<Adapters::SpriteRendererAdapter*>(drawn);
    if (!showsSprite || dynamicTexture->spriteInfos.empty()) return whole;
    const Ref<Sprite>& sprite = dynamicTexture->spriteInfos.front()->sprite;
    return sprite ? whole - sprite->trimOffset : whole;  // it makes up for that by itself
}

// --- Where the object is

void DynamicTextureHolder::OnCreate() {
    if (offsetMode == EOffsetMode::Manual) return;
    if (offsetMode == EOffsetMode::Complex) {
        UpdateOriginalPositionComplex(false);
    } else if (movable()) {
        ClearNormalChildOffsetInfosRecursively();
        RememberPosition();
    }
    ApplyOffset();
}

void DynamicTextureHolder::ApplyOffset() {
    if (!applyOffset) return;
    if (offsetMode == EOffsetMode::Simple) ApplyOffsetToPositionSimple();
    if (offsetMode == EOffsetMode::Complex) ApplyOffsetToPositionComplex();
}

Vec3 DynamicTextureHolder::CalculateOffset() {
    const float pixels = object().Get<UiRect>() ? 1 : engine::pixelsPerUnit;
    calculateOffset = offset() * object().localScale() / pixels;
    return Vec3(calculateOffset, 0);
}

void DynamicTextureHolder::RememberPosition() {
    if (!std::exchange(isOriginalPositionSetOnce, true)) originalPosition = object().localPosition();
}

void DynamicTextureHolder::ApplyOffsetToPositionSimple() {
    if (!movable()) return;
    RememberPosition();
    object().localPosition(originalPosition + CalculateOffset());
}

void DynamicTextureHolder::RevertToOriginalPositionSimple() {
    if (movable() && isOriginalPositionSetOnce) object().localPosition(originalPosition);
}

void DynamicTextureHolder::UpdateOriginalPositionComplex(bool updateOriginalPosition) {
    if (!movable()) return;
    if (!std::exchange(isOriginalPositionSetOnce, true) || updateOriginalPosition)
        originalPosition = object().localPosition();

    const std::vector<SceneObject*> children = object().children();
    if (normalChildOffsetInfos.size() > children.size()) normalChildOffsetInfos.resize(children.size());
    std::erase_if(normalChildOffsetInfos, [](const NormalChildOffsetInfo& info) {
        return !info.transform || info.transform->Get<DynamicTextureHolder>();
    });
    for (SceneObject* child : children) {
        if (child->Get<DynamicTextureHolder>()) continue;
        auto info = std::ranges::find(normalChildOffsetInfos, child, &NormalChildOffsetInfo::transform);
        if (info == normalChildOffsetInfos.end())
            info = normalChildOffsetInfos.insert(info, {.transform = child});
        if (!std::exchange(info->isOriginalPositionSetOnce, true) || updateOriginalPosition)
            info->originalPosition = child->localPosition();
    }
}

void DynamicTextureHolder::ApplyOffsetToPositionComplex() {
    if (!movable()) return;
    if (!isOriginalPositionSetOnce) UpdateOriginalPositionComplex(false);
    object().localPosition(originalPosition + 2.0f * CalculateOffset());
    const Vec2 scale = object().localScale();
    const Vec2 back(scale.x == 0 ? 0 : calculateOffset.x / scale.x,
                    scale.y == 0 ? 0 : calculateOffset.y / scale.y);
    for (SceneObject* child : object().children())
        if (auto* holder = child->Get<DynamicTextureHolder>()) holder->ApplyOffsetToPositionComplex();
    for (const NormalChildOffsetInfo& info : normalChildOffsetInfos)
        if (info.transform) info.transform->localPosition(info.originalPosition - Vec3(back, 0));
}

void DynamicTextureHolder::RevertToOriginalPositionComplex() {
    if (!movable() || !isOriginalPositionSetOnce) return;
    object().localPosition(originalPosition);
    for (SceneObject* child : object().children())
        if (auto* holder = child->Get<DynamicTextureHolder>()) holder->RevertToOriginalPositionComplex();
    for (const NormalChildOffsetInfo& info : normalChildOffsetInfos)
        if (info.transform) info.transform->localPosition(info.originalPosition);
}

void DynamicTextureHolder::ClearNormalChildOffsetInfosRecursively() {
    const SceneObject& root = FindRootHolderExpensive().object();
    for (auto* holder : root.GetAllBelow<DynamicTextureHolder>(Search::InactiveToo))
        holder->normalChildOffsetInfos.clear();
}

DynamicTextureHolder& DynamicTextureHolder::FindRootHolderExpensive() {
    DynamicTextureHolder* root = this;
    for (const SceneObject* at = &object(); at; at = at->parent())
        if (auto* holder = at->Get<DynamicTextureHolder>()) root = holder;
    return *root;
}

}  // namespace game::PVLibraryTarnDynamicTexture
