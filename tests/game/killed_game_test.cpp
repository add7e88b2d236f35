// A game that is killed at any moment loses nothing.
#include <algorithm>
#include <cstdlib>
#include <map>
#include <random>

#include <gtest/gtest.h>

#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/extensions.h"
#include "tests/game/next_day.h"

using namespace game;
using namespace game::Sandbox;
using enum PageNumber;

namespace {

class KilledGame : public NextDay {
 protected:
    using Things = std::map<std::string, int>;

    // How often each thing is there that can be carried, in all rooms and in the cart.
    static Things CountThings() {
        Things things;
        for (const PageNumber page : {P001, P003, P004, P005, P006, P007}) {
            Visit(page);
            // The cart also shows who is in another room, with all that they wear.
            const auto count = [&](SandboxObjectDataT& record) {
                if (record.CreatedType == CreatedType::Preset && record.CurrentPlace == NameOf(page))
                    things[Extensions::UpdateObjectId(record)]++;
            };
            for (const SandboxObject* each : SandboxObjectManager::objects())
                count(each->objectSerializeInfo());
            // Of a long list, only what is in view has come, with all that it holds.
            std::vector<std::string> hidden;
            for (const auto* list : Scenes::FindAll<SandboxScrollListAdaptor>())
                for (const std::string& id : list->objectList())
                    if (!SandboxObjectManager::FindObject(id)) hidden.push_back(id);
            while (!hidden.empty()) {
                const SandboxObjectDataPtr record = SandboxObjectManager::DownloadData(hidden.back(), false);
                hidden.pop_back();
                if (!record) continue;
                count(*record);
                hidden.insert(hidden.end(), record->SlotObjects.begin(), record->SlotObjects.end());
            }
        }
        for (const PageNumber born : {P001, P003, P004, P005, P006, P007, Human, Pet})
            for (const auto& record :
                 SandboxObjectManager::LoadSceneObjectSerializeDatas(NameOf(born), false))
                if (record->CurrentPlace == "Human" || record->CurrentPlace == "Pet")
                    things[Extensions::UpdateObjectId(*record)]++;
        return things;
    }
};

}  // namespace

// KITE_KILLS=200 takes its time; KITE_SEED tells where to begin.
TEST_F(KilledGame, HasEverythingOnceAtTheNextStart) {
    const char *kills = std::getenv("KITE_KILLS"), *first = std::getenv("KITE_SEED");
    const int begin = first ? std::atoi(first) : 1, end = begin + (kills ? std::atoi(kills) : 2);
    Start("fresh");
    const Things asItCame = CountThings();
    EXPECT_FALSE(asItCame.empty());

    place.Put("play.txt", "wait for StartBtn 20\ntap StartBtn\nwait 3\nfingers 20 6000\n");
    for (int seed = begin; seed < end; seed++) {
        std::filesystem::remove_all(place.path / "data");
        std::mt19937 chance(seed);
        killedAfter = std::uniform_real_distribution(1.0, 8.0)(chance);
        EXPECT_EQ(Run(fmt::format("--seed {} --script play.txt", seed)).code, 137);

        Start("data");
        EXPECT_EQ(CountThings(), asItCame) << "seed " << seed << ", killed after " << killedAfter << " s";
        Start("fresh");
    }
}
