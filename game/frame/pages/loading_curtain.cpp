#include "game/frame/pages/loading_curtain.h"

#include <cmath>

#include <fmt/format.h>

#include "engine/base/random.h"
#include "engine/base/text_parts.h"
#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/motion/sequence.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/config_table.h"
#include "game/foundation/data_page.h"
#include "game/foundation/string_utils.h"
#include "game/frame/helpers/lifecycle.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/frame/views/loaders.h"
#include "game/sound/audio_manager.h"
#include "game/sound/sound_library.h"

namespace game {

namespace {

constexpr const char* tweenId = "loadingtween";

void Show(Image& image, std::string_view icon) {
    image.sprite =
        Utilities::LoadByRelativePath<Sprite>(fmt::format("Contents/Loading/Textures/Icons/{}.dyn", icon));
    image.SizeToSprite();
}

}  // namespace

LoadingCurtain::LoadingCurtain() {
    loader(std::make_shared<Framework::ResourcesLoader>("Contents/Loading/Prefabs/LoadingCurtain.prefab"));
}

void LoadingCurtain::Initialize() {
    Controller::Initialize();
    SceneObject& view = *target();
    Scenes::Keep(&view);
    hadshowall = false;
    view.GetOrAdd<CanvasGroup>()->alpha(0);

    _progressBarTrans = view.NeedBelow("ProgressBar").Need<Image>();
    _handle = view.NeedBelow("Handle").Need<Image>();
    _value = view.NeedBelow("ProgressValue").Need<Text>();
    _iconPanel = view.NeedBelow("IconPanel");
    _bg = view.NeedBelow("BG").Need<Image>();
    _loadingCamera = view.NeedBelow("Camera").Need<Camera>();
    _pointParticleParentTrans = view.NeedBelow("PointParticle");

    DataPage& data = DataPage::instance();
    InitIcon(NameOf(data.willGotoPage()) + "_00" + std::to_string(Random::Int(1, 4)));
    SetProgress(data.progress());
    // Not before all is in place: it is this curtain that opens the gate again.
    AudioManager::instance()->sceneLoadedNCanPlaySound = false;
    progressToken_ = data.onProgressChanged.Add([this](float value) { ProgressChanged(value); });

    PVLibraryTarnSound::SoundManager::ExecuteEvent("BGM_2D_Stop");
    StartPlayTween();
    updateToken_ = Lifecycle::instance()->update.Add([this] { UpdateListener(); });
}

void LoadingCurtain::DidLoad() {
    Controller::DidLoad();
    target()->GetOrAdd<CanvasGroup>()->alpha(1);
}

void LoadingCurtain::Deinitialize() {
    Controller::Deinitialize();
    DataPage::instance().onProgressChanged.Remove(progressToken_);
    Lifecycle::instance()->update.Remove(updateToken_);
}

void LoadingCurtain::InitIcon(const std::string& key) {
    constexpr const char* fallback = "P000_001";
    _length = _progressBarTrans->rect().width();
    _icons.clear();
    const auto table = LoadingByte::Instance();
    auto art = table ? table->Tem(key.starts_with("P000") ? fallback : key) : nullptr;
    if (table && !art) art = table->Tem(fallback);
    if (!art) return;

    for (const std::string& name : Split(art->ElementIcon, "|")) {
        SceneObject* slot = _iconPanel->child(static_cast<int>(_icons.size()));
        if (!slot || slot->childCount() < 2) break;  // more names than there is room for
        slot->active(true);
        Show(slot->child(0)->Need<Image>(), art->Default);
        Show(slot->child(1)->Need<Image>(), name);
        _icons.push_back({slot->child(0), slot->child(1)});
    }
    Vec3 color{255};
    const std::vector<std::string> channels = Split(art->BgMaterais, "|");
    for (int i = 0; i < 3 && i < std::ssize(channels); i++) StringUtils::TryParseFloat(channels[i], color[i]);
    _bg->color = {color.r / 255, color.g / 255, color.b / 255, 1};
    Show(*_handle, art->LoadingIcon);
}

void LoadingCurtain::SetProgress(float value) {
    _progressBarTrans->fillAmount = value;
    _handle->rect().position({_length * value, 0});
    _value->text = fmt::format("{}%", static_cast<int>(std::floor(value * 100)));
}

void LoadingCurtain::StartPlayTween() {
    Sequence loop;
    loop.Call([icons = _icons] {
        for (const Icon& icon : icons) {
            icon.placeholder->active(true);
            icon.element->localScale({0, 0});
        }
    });
    for (const Icon& icon : _icons) {
        loop.Call([icon] { icon.placeholder->active(false); })
            .Append(ScaleTo(icon.element, {1, 1}, 0.5f).Ease(Ease::OutBack))
            .Wait(0.2f);
    }
    loop.Wait(1.3f).Loop(Endless).Id(tweenId).Owner(target());
}

void LoadingCurtain::ProgressChanged(float value) {
    SetProgress(value);
    if (value < 1 || hadshowall) return;
    hadshowall = true;
    KillTweens(tweenId);
    for (const Icon& icon : _icons) {
        icon.placeholder->active(false);
        icon.element->active(true);
        icon.element->localScale({1, 1});
    }
    AudioManager& audio = *AudioManager::instance();
    audio.ResetBgm();
    audio.sceneLoadedNCanPlaySound = true;
}

void LoadingCurtain::UpdateListener() {
    const Finger* finger = Fingers::Find(0);
    if (!finger || !finger->down) return;
    const Vec2 place = _loadingCamera->ToWorld(finger->position);
    const auto sparks = Function::PlayParticleOnSandObject("Particles/Prefabs/Loading/FingerClick.prefab",
                                                           *_pointParticleParentTrans);
    if (sparks) sparks->worldPosition(Vec3(place, 0));
}

}  // namespace game
