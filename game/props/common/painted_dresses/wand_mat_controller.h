// A board that shows the dresses which a child can paint. A tap on one leads to the painting page; when the
// child comes back, the new dress jumps from here onto a model in the cabinet.
#pragma once

#include <functional>

#include "game/props/common/switch_active_child.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

using namespace engine;

class WandMatController final : public Component {
 public:
    // That of the page; null when it has none.
    static WandMatController* instance() { return instance_.get(); }

    // Its children have the names of the styles, and one of them is shown. It feels taps.
    Ref<SceneObject> BigIcon;
    // Smaller pictures with the same names, each with a slot, and a child "pin" by which it hangs.
    Ref<SceneObject> SmallIcon;
    Ref<SwitchActiveChild> m_switch;
    // Seconds for each style.
    float SwitchTime = 3;
    // How far the pins swing, and for how long.
    float angle = 5, shaketime = 2;
    // Where the spot of light begins, seen from the board.
    Vec2 LightSpotOffset{0, 0};

    FIELDS(BigIcon, SmallIcon, m_switch, SwitchTime, angle, shaketime, LightSpotOffset)

    // The style that is shown; null when there is none.
    const SceneObject* CurrentIcon() const;

    // Do the styles take turns?
    bool BeginSwitch() const { return _beginswitch; }
    void BeginSwitch(bool on);

    // Shows what the child has painted, if there is something new. The callback is called when all of it is
    // seen.
    void CheckDiyIsComplete(std::function<void()> callback = {});

    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    void Hang(SceneObject& smallIcon);
    void Choose();
    Routine GotoNextScene();

    Routine ShowDress(Ref<SandboxObject> cabinet, std::function<void()> callback);
    Routine ShowNewDress(Ref<SandboxObject> cabinet);

    static inline Ref<WandMatController> instance_;

    bool _beginswitch = true, isChosen_ = false;
    float gametime = 0;
};

}  // namespace game::Sandbox
