/*
 * Lets parts of the game talk by the name of a notification, without knowing each other. One map
 * shared by the whole program holds an event for each name; adding, removing and posting all look
 * it up through GetNotificationEvent.
 */
#include "game/foundation/notification_center.h"

#include <string>
#include <unordered_map>

namespace game::Framework {

static NotificationCenter::Event& GetNotificationEvent(std::string_view notification) {
    // Never destroyed: what ends with the program may still remove itself.
    static auto& events = *new std::unordered_map<std::string, NotificationCenter::Event>;
    // Makes an empty event for a name not seen before, so posting without observers does nothing.
    // The reference stays valid when the map grows, even if a handler brings in new names.
    return events[std::string(notification)];
}

void NotificationCenter::AddObserver(std::string_view notification, Object* observer, Handler handler) {
    GetNotificationEvent(notification).Add(observer, std::move(handler));
}

void NotificationCenter::AddObserver(std::string_view notification, Handler handler) {
    GetNotificationEvent(notification).Add(std::move(handler));
}

void NotificationCenter::RemoveObserver(std::string_view notification, Object* observer) {
    GetNotificationEvent(notification).Remove(observer);
}

void NotificationCenter::RemoveAllObservers(std::string_view notification) {
    GetNotificationEvent(notification).Clear();
}

void NotificationCenter::Post(std::string_view notification, const std::any& userInfo) {
    Post(notification, nullptr, userInfo);
}

void NotificationCenter::Post(std::string_view notification, Object* sender, const std::any& userInfo) {
    GetNotificationEvent(notification)(sender, userInfo);
}

}  // namespace game::Framework
