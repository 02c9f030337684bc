/*
 * Offers the interface two streams: whether No Ads is active, and the time left as text, worked
 * out from the player's last grant and the current time.
 */
#include "Tillwick.Game/offers/noads/NoAdsTimeLeft.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<NoAdsTimeLeft> listed;

void NoAdsTimeLeft::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NoAdsTimeLeft>(info)
        .Member("IsActive", &NoAdsTimeLeft::IsActive)
        .Member("Duration", &NoAdsTimeLeft::Duration);
}

Kiln::Stream<bool> NoAdsTimeLeft::IsActive() const { return _entitlement->IsActive(); }

Kiln::Stream<std::string> NoAdsTimeLeft::Duration() const {
    // The added 0 gives a text at once instead of after the first second. Distinct then drops
    // ticks on which the text stays the same, such as while only hidden seconds change.
    return Kiln::Interval(1).StartWith(0).Map([this](std::int64_t) { return DurationNow(); }).Distinct();
}

std::string NoAdsTimeLeft::DurationNow() const {
    const auto end = _player->NoAds.Last().EndUtc;
    // Never is the largest tick count, so it must be caught before the subtraction, which would
    // show it as a huge number of days.
    if (end == NoAdsGrant::Never) return _texts->Text("noAds.package.lifetime");
    return TextUtils::FormatSecondsShortWithDays((end - _time->NowTicks()) / Kiln::ticksPerSecond);
}

} // namespace Quorvel::Tillwick
