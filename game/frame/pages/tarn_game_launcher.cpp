#include "game/frame/pages/tarn_game_launcher.h"

#include <algorithm>
#include <string>

#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/qn_application.h"
#include "game/foundation/setting_asset.h"
#include "game/panels/i18n.h"

namespace game {

COMPONENT(TarnGameLauncher, "TarnGameLauncher");

namespace {

void MakePackaged(const char* path) {
    if (const auto found = Resources::Load<Template>(path)) found->Make();
}

}  // namespace

void TarnGameLauncher::OnCreate() {
    LimitResolution();
    SettingReader::ScriptableObject()->Language =
        I18N::isChinese() ? PVLanguage::Chinese : PVLanguage::English;
    if (!androidAsset) return LogError("ERROR:  Not render pipeline set !!!!");
    RenderPipelineAsset::Install(androidAsset);
    if (facebook) Scenes::Keep(facebook.get());
    // Only its end, which tells two devices apart: a log may be handed on, and the whole id stands for a
    // child.
    const std::string device = PVNative::Instance().GetDeviceUID();
    Log("====================  {}", device.substr(device.size() - std::min<size_t>(device.size(), 4)));
}

void TarnGameLauncher::LimitResolution() const {
    // All pictures are drawn for this height: more pixels would only cost time.
    constexpr int height = 1080;
    const bool tooHigh = Screen::size().y > height;
    Screen::LimitHeight(height);  // a window may still grow
    if (!tooHigh) return;
    const Vec2 size = Screen::size();
    Log("{}SetResolution:({:.2f}, {:.2f})", ShortTypeName(typeid(*this)), size.x, size.y);
}

void TarnGameLauncher::OnFirstFrame() {
    // The engine itself keeps no downloads, so there is nothing to clear; but the version counts as seen.
    const std::string cleared = "ClearCache_" + PVNative::Instance().GetThisAppVerName();
    if (Preferences::Int(cleared) == 0) Preferences::Set(cleared, 1);

    const auto settings = SettingReader::ScriptableObject();
    if (!Scenes::FindFirst<QNApplication>()) MakePackaged("Prefabs/_PVLibraryTarn_");
    settings->IsNeedHotFix = true;
    MakePackaged("Prefabs/GameLaunch");

    // Told as an error, so that nobody publishes the game without having seen it.
    LogError(settings->IsLogEnabled ? "SettingAsset中日志已开启，上线包请关闭！！"
                                    : "SettingAsset中日志已关闭，需要调试请打开！！");
    LogSwitch(settings->IsLogEnabled);
    CreateLogCommands();
}

void TarnGameLauncher::CreateLogCommands() {
    using enum RuntimeDebug::CommandPosEnum;
    RuntimeDebug::Command& positions = SettingReader::ScriptableObject()->CommandPostions;
    if (positions.empty()) positions = {LeftTop, RightTop, RightBottom, LeftBottom, Top};
    const auto switchLog = [](bool on) { LogSwitch(on); };
    RuntimeDebug::CreateRuntimeCommand("LogSwitcher", positions, switchLog);
    RuntimeDebug::CreateRuntimeCommand("ConsoleServerSwitcher",
                                       {RightTop, LeftTop, LeftBottom, RightBottom, Top}, switchLog);
}

}  // namespace game
