#include "engine/app/app.h"
#include "engine/app/frame.h"
#include "engine/input/keys.h"
#include "engine/scene/scenes.h"
#include "game/bridge/pv_native.h"
#include "game/data/init_config_table.h"
#include "game/foundation/setting_asset.h"
#include "game/foundation/singletons.h"
#include "game/frame/data_page.h"

namespace {

// A full screen has no other way out. Most pages ask by themselves.
void AskToQuit() {
    if (game::DataPage::instance().currentPage() != game::PageNumber::None) return;
    if (engine::Keys::Released("escape") || engine::Keys::Released("menu"))
        game::PVNative::Instance().CallAction_Void(game::PAVEN::PVNativeAction::ACTION_VOID_CONFIRM_QUIT, "");
}

}  // namespace

int main(int count, char** words) {
    const std::optional<engine::Options> options = engine::ReadOptions(count, words);
    if (!options) return 2;
    if (!engine::App::Open("Kite Tale", *options)) return 1;
    if (const auto settings = game::SettingReader::ScriptableObject()) {
        settings->Language =
            engine::App::language() == "zh" ? game::PVLanguage::Chinese : game::PVLanguage::English;
    }
    // What has to be ready before anything has its first frame, in this order.
    engine::Scenes::OnFirstLoaded().Add(game::Initializer::InitLoader);
    engine::Scenes::OnFirstLoaded().Add(game::InitConfigTable::Init);
    engine::OnFrameBegin().Add(AskToQuit);
    engine::Scenes::Load("P000Welcome");
    return engine::App::Run();
}
