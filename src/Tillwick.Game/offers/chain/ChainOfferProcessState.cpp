#include "Tillwick.Game/offers/chain/ChainOfferProcessState.h"

#include "Kiln/base/Random.h"

namespace Quorvel::Tillwick {

static std::string NewToken() {
    std::string token = Kiln::NewGuid();
    std::erase(token, '-');
    return token;
}

ChainOfferProcessState::ChainOfferProcessState() : LaunchToken(NewToken()) {}

void ChainOfferProcessState::MarkPersistFailure(const std::string& campaignId, Kiln::DateTime now) {
    _persistFailures[campaignId] = now;
}

// After a clock that has gone back it is due.
bool ChainOfferProcessState::IsPersistRetryDue(const std::string& campaignId, Kiln::DateTime now) const {
    const auto last = _persistFailures.find(campaignId);
    if (last == _persistFailures.end() || now < last->second) return true;
    return (now - last->second).TotalSeconds() >= PersistRetrySeconds;
}

} // namespace Quorvel::Tillwick
