#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/engagement/messages/INotificationService.h"
#include "Tillwick.Game/engagement/messages/MessageList.h"

#include <vector>

namespace Quorvel::Tillwick {

class ILocalizationService;
class INotificationPlugin;
class PlayerData;

// Schedules messages about the farm for the time away, if the player has agreed to them.
class NotificationService : public INotificationService, public Kiln::IInitializable {
public:
    static constexpr std::size_t MaxNotifications = 29;

    // The sources that matter most come first.
    NotificationService(PlayerData& player, const ILocalizationService& texts, INotificationPlugin& device,
                        const std::vector<IMessageSource*>& sources);
    void Initialize() override;

    void SetLocalNotifications() override;
    void CancelLocalNotifications() override;
    // Remembers that the player wants messages.
    void RequestPermissionForNotifications();
    // The messages for a player who leaves now.
    std::vector<Message> GenerateLocalNotifications() const;

private:
    PlayerData& _player;
    const ILocalizationService& _texts;
    INotificationPlugin& _device;
    const std::vector<IMessageSource*> _sources;
    const std::vector<LocalNotificationItem> _items = LocalNotificationItem::ParseItems();
};

} // namespace Quorvel::Tillwick
