#pragma once

#include "Tillwick.Game/engagement/messages/Message.h"

#include <vector>

namespace Quorvel::Tillwick {

// The device's own messages, which it shows whether the game runs or not.
class INotificationPlugin {
public:
    virtual ~INotificationPlugin() = default;
    // All at once, in place of those before.
    virtual void SetNotifications(const std::vector<Message>& messages) = 0;
    virtual void CancelPendingNotifications() = 0;
    // Takes away what is on the screen.
    virtual void ClearShowingNotifications() = 0;
};

} // namespace Quorvel::Tillwick
