#pragma once

namespace Quorvel::Tillwick {

// Messages that the device shows while the game is away.
class INotificationService {
public:
    virtual ~INotificationService() = default;
    // Replaces what is scheduled by what fits the farm now.
    virtual void SetLocalNotifications() = 0;
    virtual void CancelLocalNotifications() = 0;
};

} // namespace Quorvel::Tillwick
