#include "game/characters/look/cloth_manager.h"

#include <numeric>

#include "engine/base/log.h"
#include "engine/drawing/material.h"
#include "game/data/config_table.h"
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
    hair.shader(dye.shader());
    // All that a dye has is its colour.
    static_cast<PropertyBlock&>(hair) = dye;
    if (const auto own = HairColorByte::Instance()->Tem(NNN(hairIndex)))
        hair.Set("_Own", Vec4(own->Hue, own->Saturation, own->Brightness, own->HueRange));
}

}  // namespace game::Characters
