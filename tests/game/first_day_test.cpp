// The rooms as a child finds them on the first day.
#include <gtest/gtest.h>

#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "tests/game/next_day.h"

using namespace game;
using namespace game::Sandbox;

using FirstDay = NextDay;

TEST_F(FirstDay, WhateverIsTakenOffABoardCanBePutBack) {
    Start();
    int count = 0;
    for (const PageNumber page :
         {PageNumber::P003, PageNumber::P004, PageNumber::P005, PageNumber::P006, PageNumber::P007}) {
        Visit(page);
        for (SandboxObject* thing : SandboxObjectManager::objects()) {
            SandboxSlot* slot = thing->belongSlot.get();
            SandboxBehaviour* lies = thing->currentBehaviour.get();
            // What is closed, like a letter box, takes nothing back.
            if (!slot || !slot->eventCollider() || !slot->eventCollider()->canBeHit() || !lies ||
                lies->type().name != "Sandbox.SandboxBehaviourPlace")
                continue;
            EXPECT_TRUE(lies->Filt() && lies->Overlap()) << thing->object().path();
            slot->Forget(*thing);
            EXPECT_TRUE(lies->IsEnabled()) << thing->object().path();
            count++;
        }
    }
    EXPECT_GT(count, 100);
}
