/*
 * Reports the start of each later session and the player's actions in cross promotion. The
 * session's parameters are put together when its number changes, from the save, the player's data
 * and the card album.
 */
#include "Tillwick.Game/analytics/SessionReports.h"

#include "Tillwick.Game/analytics/CardReports.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/sessions/SessionService.h"

namespace Quorvel::Tillwick {

SessionReports::SessionReports(GameAnalytics& analytics, const SessionService& sessions,
                               const GachaService& gacha, const PlayerData& player,
                               const XPromoPlugin& promotion) {
    // The stream's first value is skipped and starts no report. Days and hours both measure the
    // whole absence and mustn't be added up: two days away give 2 and 48.
    analytics.Report(player.SessionNumber.Skip(1), "Session_Started", [&](int) {
        const auto away = sessions.TicksSinceLastSave();
        EventParameters parameters{{"LastSavedBy", player.LeftBy},
                                   {"DaysSinceLastSession", away / Kiln::ticksPerDay},
                                   {"HoursSinceLastSession", away / Kiln::ticksPerHour},
                                   {"Session_Taps", player.TapsInSession},
                                   {"Lifetime_Taps", player.TapsInLifetime.Value()}};
        const auto album = CardReports::DescribeAlbum(gacha);
        // Puts the album after the three parameters about the last session and before the taps.
        // The offset of 3 has to change with the list above.
        parameters.insert(parameters.begin() + 3, album.begin(), album.end());
        return parameters;
    });
    analytics.Report(promotion.XPromoActions, "X_Promo_Action", &XPromoAction::asDictionary);
}

} // namespace Quorvel::Tillwick
