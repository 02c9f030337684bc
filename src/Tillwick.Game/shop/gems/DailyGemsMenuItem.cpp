/*
 * Connects a shop row to the gem subscription by passing on its state as streams and its claims as
 * calls. The row keeps no state of its own, so what it shows follows the service.
 */
#include "Tillwick.Game/shop/gems/DailyGemsMenuItem.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/shop/gems/GemSubscriptionService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<DailyGemsMenuItem> listed;

void DailyGemsMenuItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DailyGemsMenuItem>(info)
        .Member("CanBeClaimed", &DailyGemsMenuItem::CanBeClaimed)
        .Member("TimeUntilNextClaim", &DailyGemsMenuItem::TimeUntilNextClaim)
        .Member("GemAmount", &DailyGemsMenuItem::GemAmount)
        .Operation("Claim", &DailyGemsMenuItem::Claim);
}

Kiln::Stream<bool> DailyGemsMenuItem::CanBeClaimed() const { return _subscription->CanBeClaimed(); }

Kiln::Stream<std::string> DailyGemsMenuItem::TimeUntilNextClaim() const {
    return _subscription->SecondsUntilNextClaim.Map([](std::int64_t seconds) {
        return Kiln::TimeSpan::FromSeconds(static_cast<double>(seconds)).ToString();
    });
}

Kiln::Stream<std::string> DailyGemsMenuItem::GemAmount() const {
    // The amount is read from the settings once per call, and the stream sends just that one text.
    return Kiln::Just(
        _texts->Text("CODE.IapItem.AmountOfGems.Text", {_settings->GemSubscriptionDailyAmount}));
}

// Needs no check here, because the service itself refuses a claim while none is due.
void DailyGemsMenuItem::Claim() { _subscription->Claim(); }

} // namespace Quorvel::Tillwick
