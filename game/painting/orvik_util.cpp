#include "game/painting/orvik_util.h"

#include <cmath>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/font.h"
#include "engine/geometry/colliders.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui_rect.h"
#include "game/bridge/writable_files.h"
#include "game/foundation/event_trigger_listener.h"
#include "game/foundation/tarn_helper.h"
#include "game/frame/helpers/utilities.h"
#include "game/painting/particle_auto_destruction.h"
#include "game/panels/i18n.h"

namespace game {

using PAVEN::TarnHelper;
using PAVEN::MODULE::EventTriggerListener;

// --- Texts

bool OrvikUtil::isChinese() { return I18N::isChinese(); }

Ref<Font> OrvikUtil::GetFont(std::string_view chineseFontName, std::string_view EnglishFontName) {
    const auto font = Utilities::LoadByRelativePath<Font>(isChinese() ? chineseFontName : EnglishFontName);
    if (!font) LogError("字体加载失败！");
    return font;
}

std::string OrvikUtil::DealString(std::string_view text) {
    std::string told;
    for (size_t i = 0; i < text.size(); i++) {
        if (text[i] != '\\' || i + 1 == text.size()) {
            told += text[i];
            continue;
        }
        const char escaped = text[++i];
        told += escaped == 'n' ? '\n' : escaped == 't' ? '\t' : escaped == 'r' ? '\r' : escaped;
    }
    return told;
}

// --- Later

Sequence OrvikUtil::DelayCall(float time, std::function<void()> action, const std::string& id) {
    Sequence waiting;
    waiting.Wait(time);
    if (action) waiting.Call(std::move(action));
    if (!id.empty()) waiting.Id(id);
    return waiting;
}

Sequence OrvikUtil::PlayBounceAction(Ref<SceneObject> target, Vec2 baseScale,
                                     std::function<void()> callBack) {
    Sequence bounce;
    if (!target) return bounce;
    if (baseScale == Vec2(0, 0)) baseScale = target->localScale();
    for (const auto& [size, seconds] : {std::pair{1.05f, 0.25f}, {0.95f, 0.1f}, {1.05f, 0.12f}, {1.0f, 0.1f}})
        bounce.Append(ScaleTo(target, baseScale * size, seconds).Ease(Ease::Linear));
    bounce.Ease(Ease::Linear).Owner(target).OnEnded([=] {
        if (target) target->localScale(baseScale);
        if (callBack) callBack();
    });
    return bounce;
}

void OrvikUtil::PlayBreathAction(const Ref<SceneObject>& target) {
    if (!target) return;
    // Buttons of a list often share their names.
    const std::string id = fmt::format("{}PlayBreathAction", target->id());
    KillTweens(id);
    const Vec2 atRest = target->localScale();
    ScaleTo(target, atRest * 0.97f, 0.5f).Ease(Ease::Flash).Loop(Endless, BackAndForth).Id(id).OnEnded([=] {
        if (target) target->localScale(atRest);
    });
}

// --- Particles

void OrvikUtil::AddOnceParticle(std::string_view path, SceneObject* parent) {
    const auto found = Utilities::LoadByRelativePath<Template>(path);
    SceneObject* made = found ? found->Make(parent) : nullptr;
    if (!made) return;
    made->localScale({1, 1});
    made->localPosition(Vec3(0, 0, 0));
    const auto* first = made->childCount() > 0 ? made->children().front()->Get<ParticleSystem>() : nullptr;
    Destroy(made, first ? first->duration : 0);
}

ParticleSystem* OrvikUtil::PlayParticleFromResource(const std::string& name, SceneObject* parent,
                                                    Vec2 localPosition, float scale,
                                                    const std::string& sortingLayerName, int sortingOrder,
                                                    bool autoDestroy) {
    const auto found = Utilities::LoadByRelativePath<Template>("Particles/" + name + ".prefab");
    SceneObject* made = found ? found->Make(parent) : nullptr;
    if (!made) {
        LogError("[{}]Can't find ParticleSystem GameObject", name);
        return nullptr;
    }
    auto* particles = made->Get<ParticleSystem>();
    if (!particles) {
        LogError("[{}]Can't find ParticleSystem Component", name);
        Destroy(made);
        return nullptr;
    }
    made->name(name);
    made->localPosition(localPosition);
    made->localScale({scale, scale});
    for (ParticleSystem* each : made->GetAllBelow<ParticleSystem>()) {
        if (!sortingLayerName.empty()) each->sortingLayer(sortingLayerName);
        if (sortingOrder != 0) each->order(sortingOrder);
    }
    if (autoDestroy) made->Add<ParticleAutoDestruction>();
    particles->Play();
    return particles;
}

// --- Taps

void OrvikUtil::AddOnClick(SceneObject* go, std::function<void()> clickCallback) {
    if (auto* button = go ? go->Get<Button>() : nullptr)
        button->onClick.Add(button, std::move(clickCallback));
}

void OrvikUtil::DelOnClick(SceneObject* go) {
    if (auto* button = go ? go->Get<Button>() : nullptr) button->onClick.Clear();
}

void OrvikUtil::AddClickEvent(SceneObject* go, std::function<void(SceneObject&, PointerEvent&)> clickCallback,
                              bool enable) {
    if (!go) return;
    EventTriggerListener& listener = EventTriggerListener::Get(*go);
    listener.OnClick.Add(&listener, [=](SceneObject& clicked, PointerEvent& finger) {
        if (!finger.dragging && clickCallback) clickCallback(clicked, finger);
    });
    listener.enabled(enable);
}

// --- Objects

SceneObject* OrvikUtil::InstantiateDump(std::string_view path, SceneObject* parent) {
    const auto found = Utilities::LoadByRelativePath<Template>(path);
    return found ? AddChild(parent, found->Make(parent), true) : nullptr;
}

SceneObject* OrvikUtil::AddChild(SceneObject* parent, SceneObject* child, bool layerFollowParent) {
    const Vec2 size = child->localScale();
    TarnHelper::AddChild(parent, child, layerFollowParent);
    child->localScale(size);
    return child;
}

SceneObject* OrvikUtil::FindGameObjectByName(const SceneObject* parent, std::string_view name) {
    return parent ? TarnHelper::FindGameObjectByNameInAllChildren(parent, name) : Scenes::Find(name);
}

void OrvikUtil::ActiveObj(SceneObject* go, bool active) {
    if (go) go->active(active);
}

void OrvikUtil::SetCanvas(SceneObject& go, bool overrideSorting, const std::string& sortingLayerName,
                          int sortingOrder, bool raycaster) {
    auto& canvas = *go.GetOrAdd<Canvas>();
    if (overrideSorting) {
        canvas.sortingLayer(sortingLayerName);
        canvas.order(sortingOrder);
    }
    canvas.touchable = raycaster;
}

// --- Pictures

Vec2 OrvikUtil::SetItemSize(UiRect& rect, const Texture& texture, Vec2 targetSize) {
    if (targetSize == Vec2(0, 0)) targetSize = rect.size();
    const float aspect = texture.size().x / texture.size().y;
    const Vec2 size = targetSize.x / targetSize.y > aspect ? Vec2(targetSize.y * aspect, targetSize.y)
                                                           : Vec2(targetSize.x, targetSize.x / aspect);
    rect.size(size);
    return size;
}

bool OrvikUtil::IsLoadedByRelativePath(std::string_view path) {
    return static_cast<bool>(PVLibraryTarnAssetBundle::ResourcesManager::TryLoad<Asset>(path));
}

Ref<Texture> OrvikUtil::TryLoadByRelativePath(std::string_view path) {
    return Utilities::LoadByRelativePath<Texture>(path);
}

// --- Places and angles

bool OrvikUtil::IsView(const Camera& camera, Vec2 worldPos) {
    const Rect view = camera.view();
    const Vec2 place = (worldPos - view.min) / view.size();
    return place.x >= 0 && place.x <= 1 && place.y >= 0.1f && place.y <= 1;
}

float OrvikUtil::AngleSigned(Vec3 a, Vec3 b, Vec3 n) {
    return glm::degrees(std::atan2(glm::dot(n, glm::cross(a, b)), glm::dot(a, b)));
}

bool OrvikUtil::IsScreenPointHitGameObject2D(Vec2 screenPoint, const SceneObject& go, const Camera* camera,
                                             bool rayCastAll) {
    return IsScreenPointHitGameObject2D(screenPoint, {const_cast<SceneObject*>(&go)}, camera, rayCastAll);
}

bool OrvikUtil::IsScreenPointHitGameObject2D(Vec2 screenPoint, const std::vector<SceneObject*>& list,
                                             const Camera* camera, bool rayCastAll) {
    if (!camera) return false;
    std::vector<Collider*> hit = Colliders::At(camera->ToWorld(screenPoint));
    std::ranges::stable_sort(hit, {}, [](const Collider* each) { return each->object().worldPosition().z; });
    if (!rayCastAll && hit.size() > 1) hit.resize(1);
    return std::ranges::any_of(
        hit, [&](const Collider* each) { return std::ranges::find(list, &each->object()) != list.end(); });
}

float OrvikUtil::GetCorrectValue() {
    const Vec2 screen = Screen::size();
    return (screen.y / preSetScreenHeight) / (screen.x / preSetScreenWidth);
}

// --- Files

std::string OrvikUtil::GetRuntimeSVGIconPath(std::string_view iconName) {
    return fmt::format("{}SvgIcon/{}.png", PAVEN::WritableFiles::GetWritableFolderPath(), iconName);
}

std::string OrvikUtil::GetWritableFolderPath(std::string_view folder) {
    std::string path = PAVEN::WritableFiles::GetWritableFolderPath(folder);
    path.pop_back();
    return path;
}

// --- Others

std::time_t OrvikUtil::OS_Time() {
    const std::time_t now = std::chrono::system_clock::to_time_t(Clock::Date());
    std::tm local = *std::localtime(&now);
    return timegm(&local);
}

}  // namespace game
