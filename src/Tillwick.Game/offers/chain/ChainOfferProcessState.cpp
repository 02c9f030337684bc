/*
 * Holds back another try at saving a campaign's chain until enough time has passed since its last
 * failure.
 */
#include "Tillwick.Game/offers/chain/ChainOfferProcessState.h"

namespace Quorvel::Tillwick {

void ChainOfferProcessState::MarkPersistFailure(const std::string& campaignId, Kiln::DateTime now) {
    // A repeated failure overwrites the time, so the wait starts anew.
    _persistFailures[campaignId] = now;
}

// Also true if the clock was set back.
bool ChainOfferProcessState::IsPersistRetryDue(const std::string& campaignId, Kiln::DateTime now) const {
    const auto last = _persistFailures.find(campaignId);
    if (last == _persistFailures.end() || now < last->second) return true;
    // After a failure at 12:00:00, 12:00:59 is too early and 12:01:00 is due.
    return (now - last->second).TotalSeconds() >= PersistRetrySeconds;
}

} // namespace Quorvel::Tillwick
