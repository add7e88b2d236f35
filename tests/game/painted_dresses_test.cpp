// What happens to a dress when the child comes back from painting it.
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/screen/picture.h"
#include "game/bridge/writable_files.h"
#include "game/characters/people/deployers_generator.h"
#include "game/foundation/data_page.h"
#include "game/painting/doodling_data.h"
#include "game/painting/doodling_scene_info.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "tests/game/next_day.h"

namespace game {
namespace {

using Characters::DeployersGenerator;
using Sandbox::SandboxObject;
using Sandbox::SandboxObjectManager;

class DressesFromThePaintingPage : public NextDay {
 protected:
    DressesFromThePaintingPage() {
        Start();
        const std::string skirt =
            PAVEN::WritableFiles::GetWritableFolderPath("P008_Doodling") + "002_7/Skirt_icon.png";
        std::filesystem::create_directories(std::filesystem::path(skirt).parent_path());
        Picture painted(8, 8);
        for (auto& pixel : painted.pixels) pixel = {255, 0, 0, 255};
        WriteFile(skirt, painted.EncodePng());
        DoodlingData::Instance().UpdateDoodlingDataInfo("7", {.style = "002",
                                                              .skirtPath = skirt,
                                                              .skirtOffset = DressOffset(),
                                                              .skirtOriginSize = OriginSize{960, 960}});
    }

    // Who wears it; null when it is nowhere.
    static const SandboxObject* Wearer() {
        for (const SandboxObject* thing : SandboxObjectManager::objects()) {
            const DeployersGenerator* look = DeployersGenerator::Of(*thing);
            if (thing->variety == "Suit" && look && look->diyDress && look->SuitIndex == 7)
                return thing->belongSlot ? thing->belongSlot->sandboxObject() : nullptr;
        }
        return nullptr;
    }
    static void Seconds(int count) {
        for (int frame = 0; frame < count * 60; frame++) RunFrame();
    }
};

TEST_F(DressesFromThePaintingPage, AreWornByAModelInTheCabinetAndStillTomorrow) {
    for (const PageNumber page : {PageNumber::P003, PageNumber::P004, PageNumber::P005}) {
        DoodlingSceneInfo::Instance() = {.index = 7, .savePainterCanvas = true};
        Visit(page);
        Seconds(10);
        ASSERT_TRUE(Wearer()) << NameOf(page);
        EXPECT_EQ(Wearer()->variety, "Model");
        // A visit later, it is not new any more.
        EXPECT_FALSE(DoodlingSceneInfo::Instance().savePainterCanvas);
        Visit(PageNumber::P001);
        SandboxObjectManager::Reload();
        Visit(page);
        Seconds(1);
        ASSERT_TRUE(Wearer()) << NameOf(page);
        EXPECT_EQ(Wearer()->variety, "Model");
        Visit(PageNumber::P001);
    }
}

TEST_F(DressesFromThePaintingPage, AreNotPaintedWhenTheirStyleIsUnknown) {
    Visit(PageNumber::P003);
    DoodlingSceneInfo::Instance() = {.style = "Unknown", .index = 8};
    Visit(PageNumber::P008);
    Seconds(10);
    EXPECT_EQ(DataPage::instance().currentPage(), PageNumber::P003);
}

}  // namespace
}  // namespace game
