// What all clothes and hair have in common: the slots of the skeleton where they go, where their pictures
// lie, in which order they are drawn, and how they are dyed.
#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/sprite.h"

namespace engine {
class Material;
}  // namespace engine

namespace game::Characters {

using namespace engine;

class ClothManager {
 public:
    using Slots = std::span<const std::string_view>;

    // --- Slots. Names of pictures end with the slot's: "cloth012_armLS"

    static constexpr std::array<std::string_view, 46> dressSlots{
        "TSarmL",  "TSarmR",   "TSbody",    "armLS",   "armLSQ",  "armLSQQ", "armLX",   "armRS",
        "armRSQ",  "armRSQQ",  "armRX",     "body",    "bodyPH",  "bodyPQ",  "cloak",   "collar",
        "collarH", "collarHK", "collarHKX", "skirt",   "skirtH",  "skirtZC", "skirtQC", "bodySit",
        "skirtZK", "tail",     "armSSLX",   "armSSRX", "bodyH",   "bodyPQQ", "legL",    "legR",
        "legLQ",   "legRQ",    "legtun",    "skirtZ",  "skirtZH", "skirtQ",  "skirtD",  "skirtDH",
        "skirtT",  "TSskirt",  "legRH",     "legLH",   "skirtDK", "skirtTH"};
    // From this one on, clothes may look different on somebody who sits.
    static constexpr size_t firstSitSlotIndex = 26;
    static constexpr std::array<std::string_view, 11> faSlots{
        "faD", "faDQL", "faDQR", "faDZ", "faHM", "faHZ", "faH", "faL", "faMWL", "faMWR", "faR"};
    static constexpr std::array<std::string_view, 6> shoesSlots{"shoeL",  "shoeR",  "shoeLH",
                                                                "shoeRH", "shoeLC", "shoeRC"};
    static constexpr int lastHairStyle = 64;
    // Those of the hair machine.
    static const std::vector<int>& faIndexSlots();

    // --- Pictures

    static constexpr std::string_view partsRoot = "Spines/Npc/images/";
    static constexpr std::string_view dressRoot = "Spines/Npc/images/dress/";
    static constexpr std::string_view dressUpRoot = "Contents/DressUp/";

    // 5 is "005".
    static std::string NNN(int index);
    // Null when there is none, without a word: most clothes need only a few slots.
    static Ref<Sprite> FindPicture(std::string_view path);
    // Nothing to be seen, where a picture has to be.
    static Ref<Sprite> Alpha0();
    static Ref<Sprite> EyeSocketClosed();

    // --- The order in which what is worn lies between the parts of the body

    static constexpr int headWearLowerSort = 4, hairHSort = 5, headWearMidSort = 6, bodySort = 20,
                         faceSort = 25, hairQSort = 55, headWearUpperSort = 57;

    // --- Colours

    // Gives a picture one colour, but for its light and shade; with a hsvRange of 1 it is as it was drawn.
    static void ChangeColor(Material& material, Color color, float hsvRange);
    // The hair dye of that number; 0 washes the others out. Null, after a log line, when there is none.
    static Ref<Material> FindDye(int matIndex);
    // Dyes hair of a style.
    static void ChangeMultiColor(Material& hair, const Material& dye, int hairIndex);

    // Neighbouring hair machines go through the styles in opposite directions. Each one takes this, and turns
    // it.
    static inline bool IsNextHairMachineReverseIndex = true;
};

}  // namespace game::Characters
