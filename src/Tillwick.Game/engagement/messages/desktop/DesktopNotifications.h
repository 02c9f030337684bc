#pragma once

#include "Kiln/base/DateTime.h"
#include "Tillwick.Game/engagement/messages/INotificationPlugin.h"

#include <functional>
#include <vector>

namespace Quorvel::Tillwick {

// Messages on a computer. They wait in a file until the system starts the game's program to show one.
class DesktopNotifications : public INotificationPlugin {
public:
    // Makes the system start the game's program at these times (UTC) and no others. Only the real game sets
    // this, not tests.
    static inline std::function<void(const std::vector<Kiln::DateTime>& times)> WakeAt = [](const auto&) {};

    void SetNotifications(const std::vector<Message>& messages) override;
    void CancelPendingNotifications() override { SetNotifications({}); }
    void ClearShowingNotifications() override;
};

} // namespace Quorvel::Tillwick
