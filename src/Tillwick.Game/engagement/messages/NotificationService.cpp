/*
 * Builds the device's messages anew each time: it cancels the old ones, checks that the player has
 * agreed, collects from the sources in their order and cuts the list to its limit. The work with
 * the device and with each source goes through RunSafely, so that an error there doesn't reach the
 * caller.
 */
#include "Tillwick.Game/engagement/messages/NotificationService.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/engagement/messages/INotificationPlugin.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

NotificationService::NotificationService(PlayerData& player, const ILocalizationService& texts,
                                         INotificationPlugin& device,
                                         const std::vector<IMessageSource*>& sources)
    : _player(player), _texts(texts), _device(device), _sources(sources) {}

void NotificationService::Initialize() {
    Debuggable::debug(*this, "Initialising NotificationService.");
    // Whatever was scheduled for the time away has no use once the game runs.
    CancelLocalNotifications();
}

// Only stores the decision; messages are scheduled at the next call of SetLocalNotifications.
void NotificationService::RequestPermissionForNotifications() { _player.NotificationDecision.Set(true); }

// Only logs errors, so that the player can always leave the game and come back.
void NotificationService::SetLocalNotifications() {
    // Comes before the check, so that without an agreement no earlier messages stay behind.
    CancelLocalNotifications();
    if (!_player.NotificationDecision.Value()) return;
    Kiln::RunSafely("scheduling messages",
                    [this] { _device.SetNotifications(GenerateLocalNotifications()); });
}

void NotificationService::CancelLocalNotifications() {
    Kiln::RunSafely("cancelling messages", [this] {
        _device.CancelPendingNotifications();
        _device.ClearShowingNotifications();
    });
}

std::vector<Message> NotificationService::GenerateLocalNotifications() const {
    MessageList list(_items, _texts);
    // If a source throws, the messages it had already added stay, and the next source is still
    // asked.
    for (const auto* source : _sources)
        Kiln::RunSafely("collecting messages", [&] { source->AddTo(list); });
    auto messages = list.Messages();
    if (messages.size() > MaxNotifications) {
        Debug::LogWarningFormat("[Coupon] Notification budget full, dropped {0} tail notification(s)",
                                messages.size() - MaxNotifications);
        // Cuts from the end: of 33 messages, the last 4 go.
        messages.resize(MaxNotifications);
    }
    return messages;
}

} // namespace Quorvel::Tillwick
