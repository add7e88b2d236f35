#include "game/characters/look/cloth_manager.h"

#include <numeric>
#include <unordered_map>

#include "engine/base/log.h"
#include "engine/drawing/material.h"
#include "game/data/resources_manager.h"

namespace game::Characters {

namespace {

constexpr const char* oneColour = "PAVEN/URP/Lit/2D/Sprite-Lit-HSLpure";

}  // namespace

const std::vector<int>& ClothManager::faIndexSlots() {
    static const std::vector<int> styles = [] {
        std::vector<int> all(lastHairStyle);
        std::iota(all.begin(), all.end(), 1);
        // Those of the hair tools, and the curlers.
        std::erase_if(all,
                      [](int style) { return style == 38 || style == 46 || style == 47 || style == 61; });
        return all;
    }();
    return styles;
}

// --- Pictures

std::string ClothManager::NNN(int index) { return fmt::format("{:03}", index); }

Ref<Sprite> ClothManager::FindPicture(std::string_view path) {
    return PVLibraryTarnAssetBundle::ResourcesManager::Load<Sprite>(path, false);
}

Ref<Sprite> ClothManager::Alpha0() { return FindPicture("Spines/Npc/images/common/alpha0.dyn"); }

Ref<Sprite> ClothManager::EyeSocketClosed() {
    return FindPicture("Spines/Npc/images/face/eyes/eyesocket/cloth001_g_eyesocket.dyn");
}

// --- Colours

void ClothManager::ChangeColor(Material& material, Color color, float hsvRange) {
    if (material.shader() != oneColour) material.shader(oneColour);
    material.Set("_ResultColor", color);
    material.Set("_HSVRange", hsvRange);
}

Ref<Material> ClothManager::FindDye(int matIndex) {
    const std::string path = "Materials/HairColor/Obj_P003_Hairdye" + NNN(matIndex) + ".mat";
    const auto dye = PVLibraryTarnAssetBundle::ResourcesManager::Load<Material>(path);
    if (!dye) LogError("There is no hair dye \"{}\"", path);
    return dye;
}

void ClothManager::ChangeMultiColor(Material& hair, const Material& dye, int hairIndex) {
    // What is hair where that is neither brown nor black: its hue, saturation and brightness, and by how many
    // degrees the hue may differ.
    static const std::unordered_map<int, Vec4> ownColours{
        {15, {174, 0.39f, 0.82f, 12}},   // a scarf
        {21, {216, 0.59f, 0.87f, 12}},   // a turban
        {51, {40, 0.75f, 0.97f, 14}},    // a pineapple
        {53, {265, 0.43f, 0.77f, 16}},   // an octopus
        {54, {209, 0.19f, 0.94f, 14}},   // a cloud
        {56, {122, 0.38f, 0.79f, 20}},   // grass
        {57, {338, 0.36f, 0.98f, 15}},   // candy floss
        {58, {202, 0.74f, 0.72f, 15}},   // a peacock
        {59, {202, 0.33f, 0.93f, 14}},   // ice
        {60, {228, 0.61f, 0.58f, 12}},   // the night sky
        {62, {202, 0.61f, 0.91f, 14}},   // the sea
        {63, {126, 0.45f, 0.71f, 16}},   // snakes
        {64, {267, 0.25f, 0.93f, 180}},  // a unicorn's mane
    };
    hair.shader(dye.shader());
    // All that a dye has is its colour.
    static_cast<PropertyBlock&>(hair) = dye;
    if (const auto own = ownColours.find(hairIndex); own != ownColours.end()) hair.Set("_Own", own->second);
}

}  // namespace game::Characters
