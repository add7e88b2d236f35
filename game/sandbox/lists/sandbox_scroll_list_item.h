// A row of a list, which carries one thing along.
#pragma once

#include <vector>

#include "engine/geometry/collider.h"
#include "engine/motion/tween.h"
#include "game/panels/library/scroll_list_item.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class SandboxScrollListAdaptor;
struct SandboxScrollListItemData;

// Its object has a child "ObjectNode", where the thing stands, and "NpcListPlatform" in a list of people.
class SandboxScrollListItem final : public ScrollListItem {
 public:
    // The thing that stands on it; null while it is on its way there.
    SandboxObject* follower() const { return follower_.get(); }
    Vec2 nodePosition() const;

    void OnCreate() override;
    void OnLateFrame() override;
    int latePriority() const override { return late::lists + 2; }
    void Refresh() override;
    void OnRecycled() override;

 private:
    SandboxScrollListAdaptor& adaptor() const;
    SandboxScrollListItemData& record() const;

    void UpdateContent();
    // The thing as its record tells, with all that it holds. Null when there is none.
    SandboxObject* MakeAgain(const std::string& objID);
    void Resize(const SandboxObject& thing);
    // How much more somebody needs in a list of people, to the left and to the right: all whom they lead by
    // the hand stand there, too.
    Vec2 RoomForLed(const SandboxObject& thing) const;
    // Where it stands beside the node.
    Vec2 GetOffset(const SandboxObject& thing) const;
    void Glide();
    void PlacePlatform(bool isInPlace);
    // A thing whose middle is out of view is still there, but no finger may find it beside the list.
    void Shield();
    void Unshield();

    Ref<SceneObject> node_, platform_;
    Ref<SandboxObject> follower_, gliding_;
    Tween platformTween_;
    // Those of a thing out of view.
    std::vector<Ref<Collider>> shielded_;
};

}  // namespace game::Sandbox
