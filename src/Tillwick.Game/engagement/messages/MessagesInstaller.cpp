/*
 * Connects the parts that make up the messages: the device, the sources, the service that collects
 * from them, and the question to the player. The sources share one interface and reach
 * NotificationService as a vector. It asks them one after the other and keeps the first 29
 * messages.
 */
#include "Tillwick.Game/engagement/messages/MessagesInstaller.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/engagement/messages/DailyMessages.h"
#include "Tillwick.Game/engagement/messages/EnableNotificationsManager.h"
#include "Tillwick.Game/engagement/messages/EventMessages.h"
#include "Tillwick.Game/engagement/messages/FarmMessages.h"
#include "Tillwick.Game/engagement/messages/NotificationService.h"
#include "Tillwick.Game/engagement/messages/RetentionMessages.h"
#include "Tillwick.Game/engagement/messages/WeatherMessages.h"
#include "Tillwick.Game/engagement/messages/desktop/DesktopNotifications.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/season/HarvestForecast.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/offers/coupons/CouponNotificationSource.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void MessagesInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<DesktopNotifications, INotificationPlugin>();
    // In this order: if there are too many messages, the last ones are dropped.
    container.Bind<CouponNotificationSource, IMessageSource>();
    // Adds up to eleven messages, one for each of its days. If coupons add two before it, 16
    // places are left for the sources below.
    container.Bind<RetentionMessages, IMessageSource>();
    container.Bind<WeatherMessages, IMessageSource>();
    // The number of these grows with the events and their farms, so they can push out those of the
    // two sources that follow.
    container.Bind<EventMessages, IMessageSource>();
    container.Bind<DailyMessages, IMessageSource>();
    container.Bind<FarmMessages, IMessageSource>();
    // EnableNotificationsManager takes the class itself, since the interface has no
    // RequestPermissionForNotifications.
    container.Bind<NotificationService, INotificationService>();
    // Its subscriptions are made in Initialize, so it has to exist from the start and not only
    // once something asks for it.
    container.Bind<EnableNotificationsManager>().AtStart();
}

} // namespace Quorvel::Tillwick
