// Lets parts of the game that do not know each other tell each other things.
//
//     NotificationCenter::AddObserver(NotificationName::OnClickBlank, this, [this](auto...) { Close(); });
//     NotificationCenter::Post(NotificationName::OnClickBlank);
#pragma once

#include <any>
#include <string_view>

#include "engine/base/event.h"
#include "game/foundation/notification_name.h"

namespace game::Framework {

using namespace engine;

class NotificationCenter {
 public:
    // Gets the sender, or null, and what is told beside the notification, which may be nothing.
    using Event = engine::Event<Object*, const std::any&>;
    using Handler = Event::Handler;

    // The observer hears it until it is removed or destroyed. What is added or removed while a notification
    // is under way counts from the next one on.
    static void AddObserver(std::string_view notification, Object* observer, Handler handler);
    // Hears it for as long as the game runs.
    static void AddObserver(std::string_view notification, Handler handler);
    // However often it was added.
    static void RemoveObserver(std::string_view notification, Object* observer);
    static void RemoveAllObservers(std::string_view notification);

    // Calls all observers at once, in the order in which they were added.
    static void Post(std::string_view notification, const std::any& userInfo = {});
    static void Post(std::string_view notification, Object* sender, const std::any& userInfo);
};

}  // namespace game::Framework
