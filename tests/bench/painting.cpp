#include <algorithm>
#include <filesystem>
#include <map>
#include <string>
#include <thread>

#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/resources.h"
#include "game/data/config_table.h"
#include "game/painting/texture_painter_manager.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using namespace game;

namespace {

bool IsGlowing(PaintTypes type) { return type == PaintTypes::GlowLine || type == PaintTypes::SCGlowLine; }

TexturePainterManager* MakePart(const std::string& name) {
    auto* part = SceneObject::Create(name)->Add<TexturePainterManager>();
    part->maskTex(Resources::Load<Texture>("Contents/linePic/" + name + "/005_TS" + name));
    return part;
}

// The widest skirt, with nothing around it.
struct Skirt {
    TexturePainterManager* part = MakePart("skirt");
    const Camera* camera = SceneObject::Create("Camera")->Add<Camera>();

    // From one corner to the other, within one frame.
    void PaintAcross(const Pen& pen) const {
        const Vec2 middle = camera->ToScreen({0, 0}), half = part->canvasSize() * 0.49f;
        part->Take(pen);
        part->ColorTest(middle, camera);
        part->ClickDraw(middle - half, camera);
        part->Drawing(middle - half, camera);
        part->Drawing(middle + half, camera);
        part->EndDraw();
        bench::UnseenScreen::Finish();
    }
};

}  // namespace

BENCH(painting) {
    const bench::UnseenScreen screen(1920, 1080);
    Resources::Open(bench::ProgramFolder() / "package");
    const Skirt skirt;

    // The widest pen of each kind.
    std::map<std::string, Pen> pens;
    for (const auto& row : PenTemplateByte::Instance()->Lis()) {
        Pen pen;
        pen.Take(*row);
        pen.ScaleBy(1);
        const std::string kind = PenTypeTemplateByte::Instance()->Tem(row->penTypeId)->remark;
        if (const auto [found, isNew] = pens.try_emplace(kind, pen);
            !isNew && found->second.brushScale < pen.brushScale)
            found->second = pen;
    }
    for (const auto& [kind, pen] : pens) {
        std::string name = "stroke_of_" + kind;
        std::ranges::replace(name, ' ', '_');
        report.Time(name, IsGlowing(pen.type) ? 30 : 12, [&] { skirt.PaintAcross(pen); });
    }

    skirt.part->recordingMaxNum = 0;
    report.Time("snapshot_of_a_stroke", 8, [&] { skirt.part->PushRecording(); });
    double undo = bench::noLimit;
    for (int i = 0; i < 20; i++) {
        skirt.PaintAcross(pens.at("crayons"));
        skirt.part->PushRecording();
        const double start = Clock::RealNow();
        skirt.part->PopUndoRecording();
        skirt.part->rt()->place();
        skirt.part->pMRt()->place();
        bench::UnseenScreen::Finish();
        undo = std::min(undo, (Clock::RealNow() - start) * 1000);
    }
    report.Print("undo", undo, "ms", 5);

    DressPictures pictures;
    report.Time("read_a_part_to_save", 8, [&] { skirt.part->CompleteTextures(pictures); });
    for (const char* name : {"body", "armL", "armR"}) MakePart(name)->CompleteTextures(pictures);
    const TemporaryFolder folder;
    report.Time("save_a_dress", 800, [&] {
        const DressSaving saving((folder.path / "005_1").string(), pictures);
        while (!saving.done()) std::this_thread::yield();
    });
}
