// The rows of all tables in content/Config, with their columns in the order in which they are stored.
#pragma once

#include <string>

#include "engine/scene/fields.h"

namespace game::rows {

// The skin colours of characters.
struct BodyConfig {
    std::string key;
    // Red, green, blue and alpha, from 0 to 255: "255,224,196,255".
    std::string skinColor;
    float SaturationParm = 0;
    std::string remark;

    FIELDS(key, skinColor, SaturationParm, remark)
};

// What differs from one place of sale to another; the keys are their names.
struct Common {
    std::string key;
    std::string URL_LIKE_US, URL_FOR_PARENTS, FACEBOOK_APPID, SAVETO_ALBUM_FOLDER, PACKAGE_NAME;
    std::string DESCRIPTION_NAME, THIS_APP_ID, THIS_APP_STORE_URL, THIS_APP_STORE_URL_LONG;
    // The version's name is written behind it.
    std::string EMAIL_FEEDBACK;
    std::string EMAIL_SHARE, RATE_TITLE, RATE_MESSAGE, RATE_URL;
    bool RATE_NEW_VERSION_RATE_AGAIN = false;
    std::string URL_MOREGAME_DEF;

    FIELDS(key, URL_LIKE_US, URL_FOR_PARENTS, FACEBOOK_APPID, SAVETO_ALBUM_FOLDER, PACKAGE_NAME,
           DESCRIPTION_NAME, THIS_APP_ID, THIS_APP_STORE_URL, THIS_APP_STORE_URL_LONG, EMAIL_FEEDBACK,
           EMAIL_SHARE, RATE_TITLE, RATE_MESSAGE, RATE_URL, RATE_NEW_VERSION_RATE_AGAIN, URL_MOREGAME_DEF)
};

// The dresses that a child can paint.
struct DoodlingTemplate {
    std::string key;
    float Strength = 0, WhiteBalance = 0;
    std::string loadingScene;
    // The paths of a dress's line art, and of what was painted on it, begin so.
    std::string linePicPath, linePicSavePath;
    int versionPicShow = 0;
    std::string remark;

    FIELDS(key, Strength, WhiteBalance, loadingScene, linePicPath, linePicSavePath, versionPicShow, remark)
};

// What mermaids can't put on.
struct DressNowearForMermaids {
    std::string key, Type;
    int Itemid = 0;

    FIELDS(key, Type, Itemid)
};

// How each character looks. The numbers are those of the art; the keys are "Npc001" and so on.
struct DressOutfit {
    std::string key, remark;
    // "mermaid", or nothing.
    std::string Type;
    // "adult", or nothing.
    std::string Body;
    // A key of BodyConfig.
    std::string BodyColor;
    int Face = 0, Beard = 0, Eyes = 0, Eyebrow = 0, Nose = 0, Mouth = 0, Lipstick = 0, FacePainting = 0;
    // Whose lids and lashes the eyes have; 0 for their own.
    int Lids = 0;
    engine::Color EyebrowColor;
    int Hair = 0;
    // A whole number.
    std::string HairColor;
    int Headwear = 0, Suit = 0, Shoes = 0, Wings = 0, FaceWear = 0, Handheld = 0, Necklace = 0;
    // The sound event of the character's voice.
    std::string RoleAudio;
    // The place in the list of characters.
    int Sort = 0;

    FIELDS(key, remark, Type, Body, BodyColor, Face, Beard, Eyes, Lids, Eyebrow, EyebrowColor, Nose, Mouth,
           Lipstick, FacePainting, Hair, HairColor, Headwear, Suit, Shoes, Wings, FaceWear, Handheld,
           Necklace, RoleAudio, Sort)
};

// The hair styles that are drawn neither in browns nor in black, so that dyes know what of them is hair. The
// keys are the numbers of the art: "015".
struct HairColor {
    std::string key;
    // In degrees, and by how many of them it may differ.
    float Hue = 0, HueRange = 0;
    // From 0 to 1.
    float Saturation = 0, Brightness = 0;
    std::string remark;

    FIELDS(key, Hue, HueRange, Saturation, Brightness, remark)
};

// What is seen on the way to a page. The icons lie in Contents/Loading/Textures/Icons.
struct Loading {
    std::string key;
    // Red, green and blue, from 0 to 255: "255|244|214".
    std::string BgMaterais;
    // Moves along the bar.
    std::string LoadingIcon;
    // Stands below each of the others until that comes.
    std::string Default;
    // One after another: "Kite|Ball|Bear".
    std::string ElementIcon;

    FIELDS(key, BgMaterais, LoadingIcon, Default, ElementIcon)
};

// The face of each expression, by the names of its parts. "keep" leaves a part as it is.
struct NpcEmoji {
    std::string key, remark;
    std::string Element0, Element1, Element2, Element3, Element4, Element5, Element6, Element7, Element8;
    // The nose.
    std::string Element9;
    // "true" when the nose moves.
    std::string Element10;

    FIELDS(key, remark, Element0, Element1, Element2, Element3, Element4, Element5, Element6, Element7,
           Element8, Element9, Element10)
};

// A picture of each character.
struct NpcShow {
    std::string remark, key, npcImage;

    FIELDS(remark, key, npcImage)
};

// The recipes of the garden's drink machine. Each ingredient is the path of its picture, without an ending,
// and that of its template; the first recipe whose ingredients are all there wins.
struct P004DrinkMix {
    std::string key;
    std::string Original001, OriginalPath001, remark, Original002, OriginalPath002;
    std::string Original003, OriginalPath003;
    std::string DrinkFinal, DrinkFinalPath;

    FIELDS(key, Original001, OriginalPath001, remark, Original002, OriginalPath002, Original003,
           OriginalPath003, DrinkFinal, DrinkFinalPath)
};

// The colours in the magic room's tubes, by the numbers in the tubes' names.
struct P007ColorMix {
    std::string key;
    // Red, green, blue and alpha, from 0 to 255: "(255,120,90,255)".
    std::string color;
    std::string remark;

    FIELDS(key, color, remark)
};

// The pens of the painting page.
struct PenTemplate {
    std::string key;
    int sort = 0;
    // 1 for a frame like that of the colour pens around the one that is chosen.
    int chooseFrame = 0;
    std::string penIcon;
    // A key of PenTypeTemplate.
    std::string penTypeId;
    // "255,0,0,255|0,0,255,255"
    std::string penColors;
    // Where the textures lie, and their names: "A|B".
    std::string penTexturesDic, penTexturesName;
    std::string sourceTexPath;
    // From one stamped picture to the next, across and up: "40,40".
    std::string discrete;
    bool drawParticle = false;
    float brushScale = 0, brushMinScale = 0, brushMaxScale = 0;
    float drawLerpDamp = 0;
    float changeRate = 0;
    std::string remark;

    FIELDS(key, sort, chooseFrame, penIcon, penTypeId, penColors, penTexturesDic, penTexturesName,
           sourceTexPath, discrete, drawParticle, brushScale, brushMinScale, brushMaxScale, drawLerpDamp,
           changeRate, remark)
};

// The kinds of pens on the painting page; the keys are whole numbers.
struct PenTypeTemplate {
    std::string key;
    int sort = 0;
    // 1 for the one that is chosen at first.
    int isDefault = 0;
    // Tells how it paints: "pen_01".
    std::string Name;
    // 0 for one that stays while the others scroll.
    int RollType = 0;
    // Kinds of one group share a button.
    int showGroup = 0;
    std::string remark, Icon, PaintSoundKey, IconParticle, PaintParticle;
    // 0 follows the finger, 1 bursts where a stroke begins.
    int ParticleType = 0;

    FIELDS(key, sort, isDefault, Name, RollType, showGroup, remark, Icon, PaintSoundKey, IconParticle,
           PaintParticle, ParticleType)
};

// Where each pet wears a thing: the place, the angle and the size, as in "0.1,-0.25|15|1.2,1.2".
struct PetDecoInfoTemplate {
    std::string key, remark, PetModel;
    std::string Dog001, Dog002, Dog003, Dog004, Dog005, Cat001, Cat002, Cat003, Cat004, Catfish001, Pigfish;
    std::string Unicorn, Rainbow, Evil, Elephant, Cow, Fox, Panda, Rabbit;

    FIELDS(key, remark, PetModel, Dog001, Dog002, Dog003, Dog004, Dog005, Cat001, Cat002, Cat003, Cat004,
           Catfish001, Pigfish, Unicorn, Rainbow, Evil, Elephant, Cow, Fox, Panda, Rabbit)
};
struct PetGrownDecoInfoTemplate : PetDecoInfoTemplate {};
struct PetKidDecoInfoTemplate : PetDecoInfoTemplate {};

// The pets.
struct PetInfoTemplate {
    std::string key;
    // How much it eats until it is grown up.
    int updateExp = 0;
    std::string remark;
    // "0" is small, "1" is large.
    std::string petSize;
    // The picture of what it leaves behind.
    std::string poopShit;
    std::string eggSkin, isSketch;
    // Where the egg, the young and the grown pet hang from the finger: "0,-0.65|0,-1|0,-1.3".
    std::string offset;
    // The place in the list of pets.
    int Sort = 0;

    FIELDS(key, updateExp, remark, petSize, poopShit, eggSkin, isSketch, offset, Sort)
};

// How single sounds are played.
struct SoundTemplate {
    std::string key, Type, remark, Name, PlayMode;
    float Duration = 0, Delay = 0;
    bool IsLoop = false;
    // Sounds of one such group silence each other.
    std::string Mutex;
    std::string MutexAndStopSoundID;
    float Volume = 0;
    int FadeInCurveId = 0, FadeOutCurveId = 0;
    float FadeInTime = 0, FadeOutTime = 0, PitchMin = 0, PitchMax = 0;

    FIELDS(key, Type, remark, Name, PlayMode, Duration, Delay, IsLoop, Mutex, MutexAndStopSoundID, Volume,
           FadeInCurveId, FadeOutCurveId, FadeInTime, FadeOutTime, PitchMin, PitchMax)
};

// What the game says in writing.
struct Strings {
    std::string key, remark, text;

    FIELDS(key, remark, text)
};

}  // namespace game::rows

// Calls a macro for each type of rows.
#define EACH_TABLE(Do)                                                                                      \
    Do(BodyConfig) Do(Common) Do(DoodlingTemplate) Do(DressNowearForMermaids) Do(DressOutfit) Do(HairColor) \
        Do(Loading) Do(NpcEmoji) Do(NpcShow) Do(P004DrinkMix) Do(P007ColorMix) Do(PenTemplate)              \
            Do(PenTypeTemplate) Do(PetGrownDecoInfoTemplate) Do(PetKidDecoInfoTemplate) Do(PetInfoTemplate) \
                Do(SoundTemplate) Do(Strings)
