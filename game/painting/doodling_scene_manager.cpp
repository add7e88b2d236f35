#include "game/painting/doodling_scene_manager.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/fail.h"
#include "engine/motion/guarded.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native.h"
#include "game/data/config_table.h"
#include "game/foundation/data_page.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/frame/views/control_manager.h"
#include "game/frame/views/ui_view_text_hint.h"
#include "game/painting/brush_size_bar.h"
#include "game/painting/canvas_setting.h"
#include "game/painting/do_button.h"
#include "game/painting/doodling_scene_info.h"
#include "game/painting/doodling_statistics.h"
#include "game/painting/dress_keeper.h"
#include "game/painting/next_button.h"
#include "game/painting/orvik_util.h"
#include "game/painting/pen_type_bar.h"
#include "game/painting/photo_import.h"
#include "game/services/ktasc_helper.h"
#include "game/services/sc_utils.h"
#include "game/sound/sound_manager.h"

namespace game {

using Framework::ControlObject;

COMPONENT(DoodlingSceneManager, "DoodlingSceneManager");

namespace {

// What can be taken back.
constexpr size_t mostSteps = 10;

void Count(const char* preference) { Preferences::Set(preference, Preferences::Int(preference) + 1); }

}  // namespace

// --- Beginning

Routine DoodlingSceneManager::Preload() {
    co_await NextFrame();
    Count("EnterDoodlingSence");
    ShowDress();
    co_await MakePens();
    InitButtons();
    doodlingStatistics = Need<DoodlingStatistics>();
    doodlingStatistics->Init(key);
}

void DoodlingSceneManager::ShowDress() {
    const DoodlingSceneInfo& info = DoodlingSceneInfo::Instance();
    key = info.style;
    const auto style = DoodlingTemplateByte::Instance()->Tem(key);
    if (!style) Fail("There is no dress of the style {}", key);
    const std::string folder = PVNative::GetWritableFolderPath("P008_Doodling") + style->linePicSavePath +
                               std::to_string(info.index) + "/";
    Need<CanvasSetting>().SetCanvas(*BG, *ScaleBar->PenScaleMark);
    // A style need not have arms.
    std::erase_if(painterCanvasList, [&](const auto& part) { return !part->Init(key, folder); });
    PaintersTs->parts = painterCanvasList;
    keeper_ = object().GetOrAdd<DressKeeper>();
    keeper_->Open(folder, painterCanvasList);

    // Some are long, others hang high: each comes to the middle of the sheet. None lies under the pens.
    Rect bounds = painterCanvasList.at(0)->board->worldBounds();
    for (const Ref<PainterCanvas>& part : painterCanvasList) bounds = bounds.With(part->board->worldBounds());
    SceneObject& dress = *PaintersTs->object().parent();
    const float beyond = bounds.max.x + 0.25f - Need<CanvasSetting>().room().max.x;
    dress.worldPosition(Vec2(dress.worldPosition()) - Vec2(std::max(beyond, 0.0f), bounds.center().y));
}

Routine DoodlingSceneManager::MakePens() {
    penTypeBar = Utilities::LoadByRelativePath<Template>("Contents/p008_Doodling/Prefabs/PenTypeBar.prefab")
                     ->Make(SafeAreaY.get())
                     ->Need<PenTypeBar>();
    penTypeBar->onType.Add(this, [this](const rows::PenTypeTemplate& type) { OnType(type); });
    penTypeBar->onPen.Add(this, [this](const rows::PenTemplate& pen) { OnPen(pen); });
    ScaleBar->onChange.Add(this, [this](float) { OnBrushSize(); });
    ScaleBar->onTouch.Add(this, [this] { doodlingStatistics->RecordPainterZoom(); });
    PaintersTs->onBegin.Add(this, [this] {
        photoImport->ClearPaster();
        keeper_->BeginStroke();
        TrackUse();
    });
    PaintersTs->onEnd.Add(this, [this](PainterCanvas& part) {
        doodlingStatistics->RecordColoring();
        OnPaint({part});
    });
    photoImport = Need<PhotoImport>();
    penTypeBar->onPhoto.Add(this, [this] {
        // The last one is stamped before: its end would choose a pen.
        photoImport->ClearPaster();
        PaintersTs->canPaint = false;
        PaintersTs->ZoomOriginSizeAndPos();
        photoImport->OnImport();
    });
    photoImport->onStamp.Add(this, [this] {
        TrackUse();
        OnPaint(painterCanvasList);
    });
    photoImport->onEnd.Add(this, [this] {
        // Who has taken another pen meanwhile keeps it.
        if (!PaintersTs->canPaint) penTypeBar->SetPenBarTypeSelect("20");
    });
    co_await penTypeBar->Init();
}

void DoodlingSceneManager::InitButtons() {
    btnHome = Btns.at(0)->Need<ButtonBase>();
    btnComplete = Btns.at(1)->Need<NextButton>();
    btnUndo = Btns.at(3)->Need<DoButton>();

    const auto leave = [this](SceneObject&, bool) { OnLeave(); };
    btnHome->InitListeners(
        leave, [this](SceneObject&) { Start(GoHome()); }, ButtonBase::BUTTON, "Common:button");
    btnComplete->InitListeners(
        [this](SceneObject&, bool) {
            Preferences::Set("ShowCompleteGuide", 0);
            OnLeave();
        },
        [this](SceneObject&) { Start(Complete()); }, ButtonBase::BUTTON, "Common:button");
    btnUndo->InitListeners([this](SceneObject&, bool) { PopupStep(); },
                           [this](SceneObject&) { btnUndo->SetEnable(!stepNodeList.empty()); }, {}, {}, false,
                           ButtonBase::BUTTON);
}

void DoodlingSceneManager::StartGame() {
    // There is no such dress.
    if (!keeper_) return Function::GotoPage(DataPage::instance().lastPage());
    SoundManager::PlaySound("BGM_P008Doodling");
    Start(ShowStart());
}

Routine DoodlingSceneManager::ShowStart() {
    co_await Seconds(1);
    KTASCHelper::Track("colorStart", {key, DoodlingSceneInfo::Instance().colorStart});
    co_await penTypeBar->Show();
    clickMask->active(false);
    AskForNotifications();
    PaintersTs->canPaint = true;
}

// Once, when the child has painted twice before.
void DoodlingSceneManager::AskForNotifications() {
    if (Preferences::Int("DrawCount") != 2 || Preferences::Int("isShowRegisterNotification") != 0) return;
    Preferences::Set("isShowRegisterNotification", 1);
    PVNative::Instance().RegisterNotification();
}

// --- Painting

void DoodlingSceneManager::OnType(const rows::PenTypeTemplate& type) {
    typeStatisticsReady = true;
    PaintersTs->effect.SetTypeEffect(type);
    PaintersTs->canPaint = true;
    const bool hasPens = PenTypeBar::HasPens(type);
    // The board ends a little below the last pen.
    if (hasPens) typebarBg2->height(penTypeBar->HeightOfPens(type) + 28);
    ShowTypeBarBg(hasPens);
}

void DoodlingSceneManager::OnPen(const rows::PenTemplate& row) {
    itemStatisticsReady = true;
    doodlingStatistics->PreRecordBrush(row.penTypeId);
    doodlingStatistics->PreRecordColor(row.key);
    PaintersTs->pen.Take(row);
    OnBrushSize();
}

void DoodlingSceneManager::OnBrushSize() {
    Pen& pen = PaintersTs->pen;
    pen.ScaleBy(ScaleBar->value());
    doodlingStatistics->PrePreRecordBrushScale(pen.brushScale);
    const Ref<Texture> brush = pen.penTexs.empty() ? nullptr : pen.penTexs[0];
    const float side = brush ? static_cast<float>(std::max(brush->width(), brush->height())) : 0;
    ScaleBar->ShowSize(side * pen.brushScale * PaintersTs->object().worldScale().x);
}

void DoodlingSceneManager::ShowTypeBarBg(bool show) const {
    KillTweens(typebarBg2);
    Animate(typebarBg2, &UiRect::position, &UiRect::position, {show ? -240 : 100, typebarBg2->position().y},
            0.1f);
}

void DoodlingSceneManager::TrackUse() const {
    KTASCHelper::Track("useItem", {key, penTypeBar->mtShowGroup, penTypeBar->mtPenIndex});
}

void DoodlingSceneManager::OnPaint(const std::vector<Ref<PainterCanvas>>& parts) {
    for (const Ref<PainterCanvas>& part : parts) {
        PushStep(*part->painterManager);
        part->painterManager->PushRecording();
    }
    SetStatistics();
    keeper_->Add(static_cast<int>(parts.size()));
}

void DoodlingSceneManager::OnClearClick() const {
    for (const Ref<PainterCanvas>& part : painterCanvasList) part->painterManager->ClearCanvas();
}

// --- Taking back

void DoodlingSceneManager::PushStep(TexturePainterManager& manager) {
    if (stepNodeList.size() == mostSteps) {
        stepNodeList.front()->RemoveLastRecording();
        stepNodeList.erase(stepNodeList.begin());
    }
    stepNodeList.emplace_back(manager);
    btnUndo->SetEnable(true);
}

void DoodlingSceneManager::PopupStep() {
    doodlingStatistics->RecordUndo();
    // A finger that rests on the dress has left a dab, which comes off first.
    PaintersTs->EndStroke();
    if (stepNodeList.empty()) return;
    stepNodeList.back()->PopUndoRecording();
    stepNodeList.pop_back();
    keeper_->TakeBack();
    btnUndo->SetEnable(!stepNodeList.empty());
}

// --- Stars

void DoodlingSceneManager::SetStatistics() {
    if (std::exchange(typeStatisticsReady, false)) Statistics.typeNum++;
    if (std::exchange(itemStatisticsReady, false)) Statistics.itemNum++;
    Statistics.poingtNum++;
    SetStar();
}

void DoodlingSceneManager::SetStar() {
    const auto more = [this](int types, int items, int strokes) {
        return Statistics.typeNum > types || Statistics.itemNum > items || Statistics.poingtNum > strokes;
    };
    if (Statistics.starNum == 0 && more(0, 0, 0)) {
        Statistics.starNum = 1;
        btnComplete->Show();
        isDraw = true;
    } else if ((Statistics.starNum == 1 && more(1, 2, 4)) || (Statistics.starNum == 2 && more(2, 4, 9))) {
        Statistics.starNum++;
    }
}

// --- Leaving

void DoodlingSceneManager::OnLeave() {
    clickMask->active(true);
    // The dress is kept as the child sees it.
    photoImport->ClearPaster();
    PaintersTs->canPaint = false;
    if (isDraw) Count("DrawCount");
}

Routine DoodlingSceneManager::GoHome() {
    const auto control = ControlObject::Create();
    control->isLocked(true);
    TrackEnd(2);
    co_await NextFrame();
    if (DoodlingSceneInfo::Instance().savePainterCanvas) {
        co_await Save();
    } else {
        co_await keeper_->Discard();
    }
    control->isLocked(false);
    if (Stays()) co_return;
    Function::GotoPage(DataPage::instance().lastPage());
}

Routine DoodlingSceneManager::Complete() {
    const auto control = ControlObject::Create();
    control->isLocked(true);
    if (DoodlingSceneInfo::Instance().savePainterCanvas) {
        TrackEnd(1);
        OrvikUtil::AddOnceParticle("Particles/Prefabs/P008Coloring/P008_Finish.prefab", nullptr);
        SoundManager::PlaySound("Particle_Fullscreen");
        co_await NextFrame();
        co_await Save();
        co_await Seconds(1);
    } else {
        co_await keeper_->Discard();
    }
    control->isLocked(false);
    if (Stays()) co_return;
    Function::GotoPage(DataPage::instance().lastPage());
}

Routine DoodlingSceneManager::Save() {
    btnComplete->Hide();
    PaintersTs->ZoomOriginSizeAndPos();
    co_await Guarded(this, "Save", keeper_->Keep());
}

bool DoodlingSceneManager::Stays() {
    const DoodlingSceneInfo& info = DoodlingSceneInfo::Instance();
    if (!info.savePainterCanvas || info.isKept || std::exchange(isWarned_, true)) return false;
    if (const auto tip = StringsByte::Instance()->Tem("Tips", "CannotKeep"))
        UIViewTextHint::Show(tip->text, UIViewTextHint::FadeInAndStay);
    btnComplete->Show();
    clickMask->active(false);
    PaintersTs->canPaint = true;
    return true;
}

void DoodlingSceneManager::OnQuit() {
    if (!keeper_) return;
    photoImport->ClearPaster();
    keeper_->KeepNow();
}

void DoodlingSceneManager::TrackEnd(int how) const {
    SCUtils& clock = *SCUtils::Instance();
    clock.SettlePagePlayTime();
    const std::string page = NameOf(DataPage::instance().currentPage());
    const double seconds = clock.GetPagePlayTime(page);
    KTASCHelper::Track("colorEnd", {key, seconds, how});
    KTASCHelper::Track("leave", {page, seconds});
    clock.ResetPagePlayTime();
}

// --- Memory

void DoodlingSceneManager::OnFrame() {
    // Painting makes many textures.
    constexpr float unloadDelay = 10;
    unloadTime += Clock::Delta();
    if (unloadTime <= unloadDelay) return;
    unloadTime = 0;
    Resources::ReleaseUnused();
}

}  // namespace game
