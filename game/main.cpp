#include "engine/app/app.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"
#include "game/data/init_config_table.h"
#include "game/developer/developer_tools.h"
#include "game/foundation/singletons.h"
#include "game/promotion/initializer.h"
#include "game/services/adverts/ad_manager.h"
#include "game/sound/init_audio.h"

int main(int count, char** words) {
    const std::optional<engine::Options> options = engine::ReadOptions(count, words);
    if (!options) return 2;
    // All rooms and all painted dresses are kept there.
    if (!engine::App::Open("Kite Tale", *options, {"ObjectSerializeDatas", "P008_Doodling"})) return 1;
    // Neither are buttons cut off, nor is there more to be seen than a room.
    engine::Screen::LimitShape(4 / 3.f, 40 / 9.f);
    // What has to be ready before anything has its first frame, in this order.
    engine::Scenes::OnFirstLoaded().Add(game::Initializer::InitLoader);
    engine::Scenes::OnFirstLoaded().Add(game::InitAudio::Init);
    engine::Scenes::OnFirstLoaded().Add(game::InitConfigTable::Init);
    engine::Scenes::OnFirstLoaded().Add(game::InitAD::Init);
    engine::Scenes::OnFirstLoaded().Add(game::PAVEN::MoreGame::Initializer::Init);
    if (options->developer) engine::Scenes::OnFirstLoaded().Add(game::DeveloperTools::Open);
    engine::Scenes::Load("Launch");
    return engine::App::Run();
}
