// The cart in which people and pets wait who are not on the page. It rolls in below the world when the child
// asks for it; who is taken out of it comes into the world, and who is put into it goes home.
#pragma once

#include <any>
#include <functional>
#include <string>
#include <string_view>

#include "game/sandbox/behaviours/people_limit.h"

namespace engine {
class ScrollView;
class UiRect;
class SpriteRenderer;
}  // namespace engine

namespace game::Sandbox {

class SandboxScrollListAdaptor;

class SandboxScrollListNpc final : public Component, public IPeopleCart {
 public:
    // What rolls, with its wheels.
    Ref<SceneObject> viewNode, Wheel1, Wheel2;
    // A button for each tab. Its children "OpenSprite" and "CloseSprite" show whether it is chosen.
    Ref<SceneObject> buttonNode;
    // The slots of the tabs: "NpcContainer" belongs to the button "Npc".
    Ref<SceneObject> containerNode;
    // Its first child takes the finger that sends the cart away.
    Ref<SceneObject> closeTrans;
    // What clips those who wait, one unit wide.
    Ref<SceneObject> CommonMask;
    // As wide as the screen: buttons hang on it.
    Ref<UiRect> MiddlePoint;
    // The boards before and behind those who wait.
    Ref<SpriteRenderer> bg2, bg5;
    Ref<ScrollView> NPCScrollView, PetScrollView;
    Ref<SceneObject> LeftArrow, RightArrow;
    // How much narrower than the screen these are.
    float bg1offset = 0, bg2offset = 0, ScrollViewoffset = 0, Maskoffset = 0;
    // Seconds until those of a tab that was chosen appear with a puff.
    float ParticalDispeardelay = 0.2f;

    FIELDS(viewNode, Wheel1, Wheel2, buttonNode, containerNode, closeTrans, CommonMask, MiddlePoint, bg2, bg5,
           NPCScrollView, PetScrollView, LeftArrow, RightArrow, bg1offset, bg2offset, ScrollViewoffset,
           Maskoffset, ParticalDispeardelay)

    // That of the page; null when it has none.
    static SandboxScrollListNpc* instance() { return instance_.get(); }
    static bool isNpcListOpened() { return instance_ && instance_->isOpen_; }

    SandboxObject& cart() override { return object().Need<SandboxObject>(); }
    void InitHumanAndPetList() override;
    void TakeBack(SandboxObject& person) override;

    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    // Fits it to the screen, which changes with the window.
    void InitDamnAdapt();

    void SwitchButton(std::string_view name, bool playSound);
    void SwitchContainer(const std::string& name);
    Routine ShowPartical(Ref<SceneObject> container);
    // They belong to the chosen list.
    void ChangeArrowState();

    void Close();
    // A tap on the world sends it away once it is there. A prop that needs the whole view does so also while
    // it still rolls in.
    void ClickBlank(bool needsView);
    void SetViewOpen(bool value);
    void ScrollCarriagePerform(Vec2 target, float time, std::function<void()> call);

    static inline Ref<SandboxScrollListNpc> instance_;
    Ref<ScrollView> chosenView_;
    bool isOpen_ = false;
    Vec2 fittedTo_{0, 0};
};

}  // namespace game::Sandbox
