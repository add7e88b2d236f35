// The way from page to page, and small things that pages, toys and characters share.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/motion/routine.h"
#include "game/foundation/page_number.h"

namespace engine {
class Curve;
class SceneObject;
}  // namespace engine

namespace game {

using namespace engine;

// How a thing bounces. Without a word, it is the bounce that all buttons have.
struct Bounce {
    // How large the object is at rest.
    Vec2 originscale{1, 1};
    // The game's own bounce, if there is none.
    Ref<Curve> m_curve;
    float power = 1.2f, time = 0.4f;
    bool playSound = true;
    std::function<void()> callback;
    // Buildings of the main map become slim and tall, all else grows.
    bool isP001Building = false;
};

class Function {
 public:
    // --- From page to page

    // Leads to a page, or back when it can't be opened. Does nothing while another switch is under way.
    static void GotoPage(PageNumber pageNumber, bool showLoadingCurtain = true);
    static void GotoFirstPage() { GotoPage(PageNumber::P000, false); }
    // Is a switch under way?
    static bool isLoading() { return isLoading_; }

    // --- Effects

    // Makes a particle effect below an object. It goes by itself when it is over, or so many seconds later if
    // that is longer. Until then it is the object's last child: who goes through the children must not take
    // it for one of the looks, or whatever else stands there.
    static Ref<SceneObject> PlayParticleOnSandObject(std::string_view path, SceneObject& parent,
                                                     int sortGroup = 100, float destroyTime = 0,
                                                     bool autoDestroy = true);

    // Lets a thing bounce under the finger, instead of any bounce under way. Says how long that takes.
    static float PlayQAction(SceneObject& node, const Bounce& bounce = {});
    // Ends it: the thing has its size from before at once.
    static void StopQAction(const SceneObject& node);
    // Begins the bounce of an animation anew.
    static Routine PlaySpecialQ(Ref<SceneObject> node, std::string parametername, Vec2 savedscale);

    // --- Waits during which input is locked

    // A switch of pages ends the wait, and the action is not run.
    static void DelayActionWithLock(float delay, std::function<void()> action);
    static Routine WaitFunc(Routine wait, std::function<void()> action);
    // The same, by itself. It outlives the page.
    static void WaitActionWithLock(Routine wait, std::function<void()> action);

    // --- Others

    // Does a thing of the sandbox lie in one of that kind, or in something that does?
    template <class SandboxObject>
    static bool CheckIsBelongToTargetObj(const SandboxObject& obj, std::string_view targetObjVariety) {
        for (const SandboxObject* at = &obj; at->belongSlot;) {
            at = at->belongSlot->sandboxObject();
            if (at->variety == targetObjVariety) return true;
        }
        return false;
    }
    // All from 0 to 1.
    static Vec3 HSVToRGB(Vec3 hsv);

 private:
    static Routine DoGotoPage(PageNumber pageNumber, bool showLoadingCurtain);

    static inline bool isLoading_ = false;
};

}  // namespace game
