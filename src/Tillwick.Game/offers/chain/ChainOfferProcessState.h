#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/base/Random.h"

#include <map>
#include <set>
#include <string>

namespace Quorvel::Tillwick {

// State of the chain offers that outlives a reload of the farm, but not the run of the game.
class ChainOfferProcessState {
public:
    static constexpr double PersistRetrySeconds = 60;

    // Identifies this run of the game.
    const std::string LaunchToken = Kiln::NewGuidDigits();

    // A campaign whose chain couldn't be saved is tried again only after a while.
    void MarkPersistFailure(const std::string& campaignId, Kiln::DateTime now);
    bool IsPersistRetryDue(const std::string& campaignId, Kiln::DateTime now) const;

    // Returns whether this problem is new. One that recurs every second is logged only once.
    bool TryMarkReported(const std::string& problem) { return _reported.insert(problem).second; }

private:
    std::set<std::string> _reported;
    std::map<std::string, Kiln::DateTime> _persistFailures;
};

} // namespace Quorvel::Tillwick
