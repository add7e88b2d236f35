// The game played by scripts, and then looked at from inside: what it finds at the next start. A script's
// seconds pass faster than a busy disk writes: what is to be found needs many of them before "die".
#pragma once

#include <cstdlib>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "engine/storage/resources.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/records/dirty_records.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/engine/app/program.h"

namespace game {

class NextDay : public Program {
 protected:
    NextDay() {
        Clock::Step(1 / 60.0);
        world::Reset();
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    }
    ~NextDay() override {
        world::Reset();
        // Nothing is written into a folder that goes.
        Sandbox::DirtyRecords::Finish();
        Preferences::Open("");
        Clock::Step(0);
    }

    // Begins with what was saved there; scripts save in "data".
    void Start(const char* folder = "data") const {
        // The day before may still be writing.
        Sandbox::DirtyRecords::Finish();
        DataFolder::Open(place.path / folder);
        Preferences::Open(place.path / folder / "preferences.json");
        Sandbox::SandboxObjectManager::Reload();
    }
    static void Visit(PageNumber page) {
        Function::GotoPage(page, false);
        for (int frame = 0; frame < 1200 && Function::isLoading(); frame++) RunFrame();
        ASSERT_FALSE(Function::isLoading());
        RunFrame();
    }
};

}  // namespace game
