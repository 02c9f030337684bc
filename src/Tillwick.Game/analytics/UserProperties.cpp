/*
 * Sends the player's ID and properties to the analytics partner. Some are set once in the
 * constructor and keep that value for the life of this object; the others follow a stream through
 * subscribeToUserProperty or a subscription of their own. All subscriptions go to _subscriptions,
 * which Dispose ends.
 */
#include "Tillwick.Game/analytics/UserProperties.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Analytics/CrashlyticsPlayerIdSink.h"
#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/analytics/CloudAnalytics.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

UserProperties::UserProperties(IFirebaseAnalyticsAdapter& partner, CrashlyticsPlayerIdSink& crashes,
                               const IAccountManager& accounts, const PlayerData& player,
                               const GameSettings& settings, const ITimeService& timeService,
                               const ILoginManager& login, const CloudAnalytics& cloud,
                               const SegmentationService& segments, const ConfigsRunner& campaigns,
                               const IAppBootState& boot, const XPromoPlugin& promotion)
    : _partner(partner) {
    // Crash reports get the same ID as the analytics, so that the two can be matched.
    partner.SetPlayerId(accounts.PrivatePlayerId());
    crashes.SetPlayerId(accounts.PrivatePlayerId());

    // The time played comes in minutes and is reported in hours, so 120 becomes 2. It is set only
    // here and doesn't grow while the game runs.
    partner.SetUserProperty("Hours_In_Lifetime",
                            ReportText(player.MinutesPlayed(timeService.NowTicks()) / 60));
    partner.SetUserProperty("Online", ReportText(Kiln::ApplicationFacts::Current().isNetworkReachable()));
    partner.SetUserProperty("Games_Installed", promotion.installedApps());
    partner.SetUserProperty("Segments", Kiln::Join(settings.Segments, ","));

    subscribeToUserProperty("Days_Retained", player.DaysRetained);
    subscribeToUserProperty("Local_Seg", segments.CurrentSegment);
    // Has its own subscription because a list needs joining first: the groups a and b become
    // "a,b". With no groups the property gets no value instead of an empty text.
    _subscriptions.Add(campaigns.SegmentIds().Subscribe([&partner](const std::vector<std::string>& groups) {
        partner.SetUserProperty("Mon_Seg",
                                groups.empty() ? std::nullopt : std::optional(Kiln::Join(groups, ",")));
    }));
    subscribeToUserProperty("Has_Reviewed", player.HasReviewed);
    subscribeToUserProperty("Music", player.MusicOn);
    subscribeToUserProperty("Notifications_Decided", player.NotificationDecision);
    subscribeToUserProperty("Review_State", player.ReviewState);
    subscribeToUserProperty("Sound", player.SoundsOn);
    // The login state only gives the signal, and its value isn't used. Whether this is the first
    // launch is asked again at each signal. Both cloud and boot are held by reference and have to
    // live until Dispose.
    _subscriptions.Add(login.CurrentState().Subscribe(
        [&cloud, &boot](LoginState) { cloud.PublishUserProperties(boot.IsFirstLaunch()); }));
}

// Sets the property again for every value the stream sends, turned into text by ReportText. The
// function captures this, so the subscription must end before the object goes; that is why it is
// kept in _subscriptions. The name is copied, as the caller's text is gone by the time later
// values arrive.
template <class T>
void UserProperties::subscribeToUserProperty(const std::string& name, const Kiln::Stream<T>& value) {
    _subscriptions.Add(
        value.Subscribe([this, name](const T& now) { _partner.SetUserProperty(name, ReportText(now)); }));
}

} // namespace Quorvel::Tillwick
