#pragma once

#include "Tillwick.Game/engagement/messages/Message.h"

#include <vector>

namespace Quorvel::Tillwick {

// The device's notifications, which it shows whether the game runs or not.
class INotificationPlugin {
public:
    virtual ~INotificationPlugin() = default;
    // Replaces all pending notifications.
    virtual void SetNotifications(const std::vector<Message>& messages) = 0;
    virtual void CancelPendingNotifications() = 0;
    // Removes notifications that the device is showing.
    virtual void ClearShowingNotifications() = 0;
};

} // namespace Quorvel::Tillwick
