#pragma once

namespace Quorvel::Tillwick {

// Schedules messages that the device shows while nobody plays.
class INotificationService {
public:
    virtual ~INotificationService() = default;
    // Replaces the scheduled messages by those that fit the farm now.
    virtual void SetLocalNotifications() = 0;
    virtual void CancelLocalNotifications() = 0;
};

} // namespace Quorvel::Tillwick
