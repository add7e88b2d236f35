// A damaged record can name anything, and any room.
#include <gtest/gtest.h>

#include "engine/scene/template.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/flat_buffer_helper.h"
#include "tests/game/next_day.h"

using namespace game;
using namespace game::Sandbox;
using enum PageNumber;

class DamagedRecords : public NextDay {};

// All things there are, in each room, and each of them tapped.
TEST_F(DamagedRecords, BringNothingThatEndsTheGame) {
    const std::vector<std::string> templates = Resources::PathsBelow<Template>("Contents");
    for (const PageNumber page : {P001, P003, P004, P005, P006, P007}) {
        const std::string room = NameOf(page);
        Start(room.c_str());
        RecordTable things;
        for (const std::string& path : templates) {
            const auto thing = std::make_shared<SandboxObjectDataT>();
            thing->Path = path;
            thing->BirthPlace = thing->CurrentPlace = room;
            thing->Serializable = true;
            thing->CreatedType = CreatedType::New;
            thing->LocalPosition = Vec2(static_cast<float>(things.Count() % 40) - 20, 0.5f);
            things.Add(Extensions::UpdateObjectId(*thing), thing);
        }
        FlatBufferHelper::Save("ObjectSerializeDatasDict", things,
                               "ObjectSerializeDatas/ObjectSerializeDatas_" + room + ".bytes");
        Visit(page);
        std::vector<Ref<SandboxObject>> all;
        // Taps on what belongs there would lead away.
        for (SandboxObject* thing : SandboxObjectManager::objects())
            if (thing->objectSerializeInfo().CreatedType == CreatedType::New) all.emplace_back(thing);
        EXPECT_GT(all.size(), 300U) << room;
        for (const Ref<SandboxObject>& thing : all)
            if (thing && thing->mainSlot()) thing->mainSlot()->onClick()();
        for (int frame = 0; frame < 120; frame++) RunFrame();
    }
}
