// A game that can be opened, closed and opened again, on a machine with a network.
#pragma once

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/network/reachability.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native_action.h"
#include "game/foundation/singletons.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/bridge/scripted_host.h"

namespace game {

class OnlineGame : public testing::Test {
 protected:
    using Action = PAVEN::PVNativeAction;

    OnlineGame() {
        DataFolder::Open(place.path / "data");
        host.answers = {{Action::ACTION_RETSTR_GET_IDFA_ORIGINAL, "c0ffee-1"},
                        {Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME, "A shop & more"}};
        IsNetworkReachable(true);
        Clock::Step(1 / 60.0);
        Begin();
    }
    ~OnlineGame() override {
        End();
        world::Reset();
        Initializer::InitLoader();
        Preferences::Open("");
        Clock::Step(0);
        IsNetworkReachable(std::nullopt);
    }

    void Begin() const {
        world::Reset();
        Initializer::InitLoader();
        Preferences::Open(place.path / "data/preferences.json");
    }
    static void End() {
        world::Quit();
        Preferences::Save();
    }

    static void Pass(double seconds) {
        for (int frames = static_cast<int>(seconds * 60); frames > 0; frames--) RunFrame();
    }

    TemporaryFolder place;
    ScriptedHost host;
};

}  // namespace game
