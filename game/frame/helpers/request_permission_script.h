// Asks the player whether the game may do something outside itself, like reading photos.
#pragma once

#include <functional>
#include <string>

#include "game/foundation/singletons.h"

namespace game::Common {

class RequestPermissionScript final : public Singleton<RequestPermissionScript> {
 public:
    // Hears whether it is granted.
    std::function<void(bool granted)> OnRequestPermissionCallback;

    // Calls back at once when it is granted already. While the player thinks, a newer callback takes the
    // place of the older one.
    void RequestPermission(const std::string& permission, std::function<void(bool granted)> callBack);
    bool CheckPermission(const std::string& permission) const;

    void Dispose() override {}
};

}  // namespace game::Common
