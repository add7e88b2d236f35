// Views that are made piece by piece, out of sight.
#pragma once

#include "engine/base/math.h"
#include "game/frame/views/controller.h"

namespace game::Framework {

// While its children load, a view made from a template stands far away.
class UIGroup : public IController {
 protected:
    void Initialize() override;
    void DidLoad() override;

 private:
    // Was the view made for it, and is it still there?
    bool ownsView() const;

    Vec3 savedPosition_;
};

template <class T>
using UIGroupBase = Controller<T, UIGroup>;

}  // namespace game::Framework
