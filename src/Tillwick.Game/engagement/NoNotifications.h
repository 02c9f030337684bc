#pragma once

#include "Tillwick.Game/engagement/INotificationService.h"

namespace Quorvel::Tillwick {

// A device that shows none.
class NoNotifications : public INotificationService {
public:
    void SetLocalNotifications() override {}
    void CancelLocalNotifications() override {}
};

} // namespace Quorvel::Tillwick
