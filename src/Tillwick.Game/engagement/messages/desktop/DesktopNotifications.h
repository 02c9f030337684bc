#pragma once

#include "Kiln/base/DateTime.h"
#include "Tillwick.Game/engagement/messages/INotificationPlugin.h"

#include <functional>
#include <vector>

namespace Quorvel::Tillwick {

// Messages on a computer: they wait in a file, until the game's program is started to tell one.
class DesktopNotifications : public INotificationPlugin {
public:
    // Has the program started at these times (UTC) and no others. The game in its window sets this; whoever
    // only tries the game is not called.
    static inline std::function<void(const std::vector<Kiln::DateTime>& times)> WakeAt = [](const auto&) {};

    void SetNotifications(const std::vector<Message>& messages) override;
    void CancelPendingNotifications() override { SetNotifications({}); }
    void ClearShowingNotifications() override;
};

} // namespace Quorvel::Tillwick
