#include "game/foundation/notification_center.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

using namespace game::Framework;

TEST(NotificationCenterTest, TellsThoseWhoListen) {
    world::Reset();
    SceneObject* cart = SceneObject::Create("Cart");
    SceneObject* camera = SceneObject::Create("Camera");
    std::string heard;
    const auto write = [&](const char* word) {
        return [&heard, word](Object* sender, const std::any& open) {
            heard += word;
            if (sender) heard += sender->Describe();
            if (open.has_value()) heard += std::any_cast<bool>(open) ? "+" : "-";
        };
    };
    const auto post = [&](auto... what) {
        heard.clear();
        NotificationCenter::Post("Door", what...);
        return heard;
    };

    EXPECT_EQ(post(), "");
    NotificationCenter::AddObserver("Door", cart, write("a"));
    NotificationCenter::AddObserver("Door", camera, write("b"));
    NotificationCenter::AddObserver("Door", cart, write("c"));
    NotificationCenter::AddObserver("Window", cart, write("w"));
    EXPECT_EQ(post(), "abc");
    EXPECT_EQ(post(true), "a+b+c+");
    EXPECT_EQ(post(camera, false), "aCamera-bCamera-cCamera-");

    // What changes meanwhile counts from the next time on.
    NotificationCenter::AddObserver("Door", camera, [&](auto...) {
        NotificationCenter::RemoveObserver("Door", cart);
        NotificationCenter::RemoveObserver("Door", camera);
        NotificationCenter::AddObserver("Door", camera, write("d"));
    });
    EXPECT_EQ(post(), "abc");
    EXPECT_EQ(post(), "d");

    Destroy(camera);
    RunFrame();
    EXPECT_EQ(post(), "");

    NotificationCenter::AddObserver("Door", write("e"));
    EXPECT_EQ(post(), "e");
    NotificationCenter::RemoveAllObservers("Door");
    EXPECT_EQ(post(), "");
    NotificationCenter::RemoveAllObservers("Window");
}
