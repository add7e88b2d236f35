#include "game/frame/views/controller.h"

#include <stdexcept>

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/resources.h"
#include "game/foundation/notification_center.h"
#include "game/frame/buttons/adaptable_event.h"
#include "game/frame/views/control_manager.h"
#include "game/frame/views/loaders.h"
#include "game/frame/views/ui_popup_base.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace game::Framework;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// What all controllers went through, in short: "+load" for WillLoad, "load" for DidLoad.
std::string diary;

template <class T>
std::shared_ptr<T> Watch(std::shared_ptr<T> controller) {
    controller->onOperationChanged = [](const auto& operation) {
        operation->onOperationStateChanged = [](OperationState state) {
            static constexpr const char* words[] = {"",        " init",       " deinit",   " +load",
                                                    " load",   " +unload",    " unload",   " +appear",
                                                    " appear", " +disappear", " disappear"};
            diary += words[static_cast<int>(state)];
        };
    };
    return controller;
}

class Sign final : public ObjectBase<Sign> {};
class Letter final : public UIPopupBase<Letter> {};

Routine Slowly(Ref<SceneObject>) { co_await Seconds(1000); }
Routine Briefly() {
    for (int i = 0; i < 3; i++) co_await NextFrame();
}

struct ControllerTest : testing::Test {
    ControllerTest() {
        world::Reset();
        diary.clear();
        folder.Put("package/Sign.prefab", R"({"name": "Sign", "children": [{"name": "Text"}]})");
        Resources::Open(folder.path / "package");
        Scenes::CreateEmpty("Page");
    }
    ~ControllerTest() override { world::Reset(); }

    template <class T>
    static std::shared_ptr<T> Make(const std::string& path = "Sign.prefab") {
        const auto made = Watch(T::Create());
        made->loader(std::make_shared<ResourcesLoader>(path));
        return made;
    }
    // What happens to them in some frames.
    static std::string Read() {
        for (int i = 0; i < 9; i++) RunFrame();
        return std::exchange(diary, {});
    }

    const TemporaryFolder folder;
};

}  // namespace

TEST_F(ControllerTest, AViewLivesFromLoadToUnload) {
    const auto sign = Make<Sign>();
    std::string told;
    const auto present = sign->Present();
    present->onComplete = [&] { told += "shown "; };
    EXPECT_EQ(diary, " +load") << "it begins at once";
    EXPECT_EQ(Read(), " +load init load +appear appear");
    EXPECT_EQ(sign->target()->path(), "Sign");
    EXPECT_EQ(present->operationState(), OperationState::DidAppear);

    sign->Present()->onComplete = [&] { told += "shown again "; };
    EXPECT_EQ(Read(), " +appear appear");

    const Ref<SceneObject> view = sign->target();
    sign->Dismiss()->onComplete = [&] { told += "gone "; };
    EXPECT_EQ(Read(), " +disappear disappear +unload deinit unload");
    EXPECT_FALSE(view);

    sign->Dismiss()->onComplete = [&] { told += "nothing to do "; };
    EXPECT_EQ(Read(), "");
    const auto bare = Watch(Sign::Create());
    bare->Present()->onComplete = [&] { told += "without a view "; };
    EXPECT_EQ(Read(), "");
    EXPECT_EQ(told, "shown shown again gone nothing to do without a view ");
}

TEST_F(ControllerTest, OnlyTheNewestRequestCounts) {
    const auto sign = Make<Sign>();
    const auto first = sign->Present(Slowly);
    sign->Present(Slowly);
    const auto last = sign->Dismiss();
    EXPECT_EQ(Read(), " +load init load +appear +disappear disappear +unload deinit unload");
    EXPECT_TRUE(first->isCanceled());
    EXPECT_TRUE(last->isCompleted());

    sign->Present();
    Read();
    const auto leaving = sign->Dismiss(Slowly);
    EXPECT_EQ(Read(), " +disappear");
    const Ref<SceneObject> view = sign->target();
    sign->Present();
    EXPECT_EQ(Read(), " +appear appear") << "it turns back";
    EXPECT_TRUE(leaving->isCanceled());
    EXPECT_TRUE(view);

    // By force, at once.
    sign->Present(Slowly);
    EXPECT_EQ(Read(), " +appear");
    sign->Dismiss({}, true);
    EXPECT_EQ(diary, " +disappear disappear");
    EXPECT_EQ(Read(), " +disappear disappear +unload deinit unload");
}

TEST_F(ControllerTest, APopupGivesItsLockBackWhateverHappens) {
    const auto letter = Make<Letter>();
    const auto come = [&] {
        letter->Present(Slowly);
        Read();
        EXPECT_TRUE(ControlManager::isLocked());
        letter->Present();
        Read();
        EXPECT_FALSE(ControlManager::isLocked());
    };
    come();
    letter->Dismiss(Slowly);
    Read();
    EXPECT_TRUE(ControlManager::isLocked());
    letter->Dismiss();
    Read();
    EXPECT_FALSE(ControlManager::isLocked());

    // Sent away by force while it loads, as when the page changes.
    letter->Present(Slowly);
    EXPECT_TRUE(ControlManager::isLocked());
    const auto away = letter->Dismiss({}, true);
    EXPECT_FALSE(away->done());
    EXPECT_THAT(Read(), HasSubstr("unload"));
    EXPECT_TRUE(away->isCompleted());
    EXPECT_FALSE(ControlManager::isLocked());
    EXPECT_FALSE(Scenes::Find("Sign"));
    come();

    // Its view goes with its page, also while it comes.
    letter->Dismiss();
    Read();
    int times = 0;
    letter->Present([&](Ref<SceneObject> view) {
        if (times++ == 0) Destroy(view);
        return Briefly();
    });
    const std::string lived = Read() + Read();
    EXPECT_EQ(lived, " +load init load +appear +unload deinit unload +load init load +appear appear");
    Destroy(letter->target());
    Read();
    come();
    EXPECT_TRUE(Scenes::Find("Sign"));

    const ErrorLines errors;
    const auto lost = Make<Letter>("Nowhere.prefab");
    const auto request = lost->Present();
    EXPECT_TRUE(ControlManager::isLocked());
    EXPECT_EQ(Read(), " +load unload");
    EXPECT_TRUE(request->isCanceled());
    EXPECT_FALSE(ControlManager::isLocked());
    EXPECT_THAT(errors.lines, testing::Contains(HasSubstr("ResourcesLoader Load Faild:Nowhere.prefab")));
}

TEST_F(ControllerTest, FailuresEndOnlyTheirStep) {
    class Torn final : public UIPopupBase<Torn> {
        void Initialize() override { throw std::runtime_error("torn"); }
    };
    const ErrorLines errors;
    const auto torn = Make<Torn>();
    const auto request = torn->Present([](Ref<SceneObject>) -> Routine {
        co_await NextFrame();
        throw std::runtime_error("crumpled");
    });
    Read();
    EXPECT_TRUE(request->isCompleted());
    EXPECT_FALSE(ControlManager::isLocked());
    EXPECT_THAT(errors.lines, ElementsAre(HasSubstr("Torn failed: torn"), HasSubstr("crumpled")));
}

TEST_F(ControllerTest, HooksMayAsk) {
    class Flash final : public ObjectBase<Flash> {
        void DidAppear() override { Dismiss(); }
    };
    const auto flash = Make<Flash>();
    flash->Present();
    EXPECT_EQ(Read(), " +load init load +appear appear +disappear disappear +unload deinit unload");
}

TEST_F(ControllerTest, PopupsAreTold) {
    std::string heard;
    SceneObject* listener = SceneObject::Create("Listener");
    for (const char* name : {"OnUIPopupWillAppear", "OnShouldHideHint", "OnUIPopupDidAppear",
                             "OnUIPopupWillDisappear", "OnUIPopupDidDisappear", "OnCanShowHint"}) {
        NotificationCenter::AddObserver(name, listener, [&heard, name](Object*, const std::any& popup) {
            heard += std::string(name) + (std::any_cast<IController*>(popup) ? " " : "? ");
        });
    }
    const auto letter = Make<Letter>();
    letter->Present();
    Read();
    letter->Dismiss();
    Read();
    EXPECT_EQ(heard,
              "OnUIPopupWillAppear OnShouldHideHint OnUIPopupDidAppear "
              "OnUIPopupWillDisappear OnUIPopupDidDisappear OnCanShowHint ");
}

TEST_F(ControllerTest, ParentsAndChildrenKnowEachOther) {
    const auto first = Make<Sign>(), second = Make<Sign>(), child = Make<Sign>(), other = Make<Sign>();
    child->parent(first);
    first->AddChildController(child);
    first->AddChildController(other);
    EXPECT_THAT(first->children(), ElementsAre(child, other));
    second->AddChildController(child);
    EXPECT_THAT(first->children(), ElementsAre(other));
    EXPECT_EQ(child->parent(), second);

    second->Present();
    EXPECT_EQ(Read(), " +load init +load init load +appear appear load +appear appear");
    second->Dismiss();
    EXPECT_EQ(Read(),
              " +disappear disappear +unload +disappear disappear +unload deinit unload deinit unload");
    second->RemoveAllChildControllers();
    EXPECT_EQ(child->parent(), nullptr);
    EXPECT_THAT(second->children(), IsEmpty());
}

TEST_F(ControllerTest, AreKnownWhileTheyLive) {
    const size_t before = ControllerManager::controllers().size();
    auto sign = Sign::Create();
    EXPECT_EQ(ControllerManager::controllers().back(), sign);
    EXPECT_EQ(Sign::instance(), Sign::instance());
    EXPECT_NE(Sign::instance(), sign);
    sign = nullptr;
    EXPECT_EQ(ControllerManager::controllers().size(), before + 1);

    // One that nobody remembers still comes to the end of what it was asked for.
    Make<Sign>()->Present([](Ref<SceneObject>) -> Routine { co_await Seconds(0); });
    EXPECT_EQ(Read(), " +load init load +appear appear");
    EXPECT_EQ(ControllerManager::controllers().size(), before + 1);
}

TEST_F(ControllerTest, WhatStandsInTheSceneStaysThere) {
    const Ref<SceneObject> board = SceneObject::Create("Board");
    board->localPosition(Vec2(1, 2));
    const auto letter = Watch(Letter::Create());
    letter->loader(std::make_shared<ReferenceLoader>(board));
    letter->Present();
    RunFrame();
    EXPECT_EQ(board->worldPosition(), Vec3(1, 2, 0));
    Read();
    letter->Dismiss();
    Read();
    EXPECT_TRUE(board);

    letter->AbnormalPresent();
    EXPECT_EQ(std::exchange(diary, {}), " +load load init load +appear appear");
    letter->AbnormalDismiss();
    EXPECT_EQ(diary, " +disappear disappear deinit +unload unload");
}

TEST_F(ControllerTest, TheParentIsFoundWhenTheViewIsMade) {
    const auto sign = Sign::Create();
    sign->loader(std::make_shared<ResourcesLoader>("Sign.prefab", [] { return Scenes::Find("PopupUI"); }));
    for (int page = 0; page < 2; page++) {
        SceneObject* layer = SceneObject::Create("PopupUI");
        sign->Present();
        Read();
        EXPECT_EQ(sign->target()->parent(), layer);
        sign->Dismiss();
        Destroy(layer);
        Read();
    }
}
