#include "game/frame/buttons/adaptable_event.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/scene/world.h"

using namespace game::Framework;

TEST(AdaptableEventTest, IsHeldBackAndDelayed) {
    AdaptableEvent event("OnClick");
    std::string done;
    event.Invoke();
    event.call([&] { done += "a"; });
    event.call([&] { done += "b"; });
    const ListenerToken more = event.call().Add([&](const AdaptableEvent::Arguments& arguments) {
        done += std::any_cast<const char*>(arguments.at(0));
    });
    event.Invoke({"c"});
    EXPECT_EQ(done, "bc");
    event.call().Remove(more);

    AdaptableEvent::Action later;
    event.convert = [&](AdaptableEvent::Action action) { later = std::move(action); };
    event.Invoke();
    EXPECT_EQ(done, "bc");
    event.call([&] { done += "d"; });
    later();
    EXPECT_EQ(done, "bcd");

    later = nullptr;
    event.predicate = [] { return false; };
    event.Invoke();
    EXPECT_FALSE(later);
}

TEST(AdaptableEventTest, BelongsToAnObject) {
    world::Reset();
    SceneObject* door = SceneObject::Create("Door");
    SceneObject* window = SceneObject::Create("Window");
    AdaptableEvent& click = GetEvent(*door, InteractionType::OnClick);
    const Ref<AdaptableEvent> gone = GetEvent(*window, InteractionType::OnClick);
    EXPECT_EQ(&click, &GetEvent(*door, "OnClick"));
    EXPECT_NE(&click, gone.get());
    EXPECT_NE(&click, &GetEvent(*door, "OnDown"));

    Destroy(window);
    RunFrame();
    for (int i = 0; i < 100; i++) GetEvent(*SceneObject::Create("Toy"), "OnClick");
    EXPECT_FALSE(gone);
    EXPECT_EQ(&click, &GetEvent(*door, "OnClick"));
}
