/*
 * Hides and shows the interface through UAVideoUISystem, which reaches the canvas groups by the
 * agents that have joined it. The agent is added before its group here and must find it all the
 * same. Once its object is destroyed it has to leave the list, so that HideUI meets no dead agent.
 */
#include "game/spare/frame/views/canvas_group_agent.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas_group.h"

using namespace game;

TEST(CanvasGroupAgentTest, ItsGroupLeavesThePictureAndComesBack) {
    world::Reset();
    SceneObject* menu = SceneObject::Create("Menu");
    menu->Add<CanvasGroupAgent>();
    const Ref<CanvasGroup> group = menu->Add<CanvasGroup>();
    RunFrame();

    UAVideoUISystem& system = *UAVideoUISystem::Instance();
    system.HideUI();
    EXPECT_EQ(group->alpha(), 0);
    system.ShowUI();
    EXPECT_EQ(group->alpha(), 1);

    EXPECT_EQ(system.agents.size(), 1u);
    Destroy(menu);
    RunFrame();
    EXPECT_TRUE(system.agents.empty());
    system.HideUI();
    world::Reset();
}
