// People of the package, in an empty scene.
#pragma once

#include <cstdlib>
#include <string>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/look/spine_attachment_switch_ex.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"

namespace game::Characters {

// Gives each test an empty scene and a clock that moves exactly 1/60 second a frame, so counting
// frames is the same as measuring time: 60 frames are one second.
class PeopleFixture : public testing::Test {
 protected:
    PeopleFixture() {
        world::Reset();
        Clock::Step(1 / 60.0);
        // KITE_PACKAGE_DIR must be set, since getenv returns null without it. The package is
        // opened before anything is loaded from it.
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        Scenes::CreateEmpty("Page");
    }
    ~PeopleFixture() override {
        world::Reset();
        // The step is shared by the whole program and must not leak into the next test.
        Clock::Step(0);
    }

    // The person has run no frame yet, so a test can still set its numbers or give it a record.
    // Use Meet for one who is ready.
    static DeployersGenerator& MakePerson(const std::string& name) {
        SceneObject* person = Resources::Load<Template>("Contents/Common/Prefabs/Npc/" + name)->Make();
        return *person->GetBelow<DeployersGenerator>();
    }
    static void Run(int frames) {
        while (frames-- > 0) RunFrame();
    }
    // Somebody who is ready.
    static DeployersGenerator& Meet(const std::string& name) {
        DeployersGenerator& person = MakePerson(name);
        Run(6);
        return person;
    }
    // What a slot shows: "cloth001_faD".
    static std::string Shown(const DeployersGenerator& person, std::string_view slot) {
        // No picture gives an empty name, so a comparison fails with a message instead of a crash.
        const Sprite* picture = person.object().Get<SpineAttachmentSwitchEx>()->TextureOf(slot);
        return picture ? picture->name : "";
    }
};

}  // namespace game::Characters
