#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/base/Random.h"

#include <map>
#include <set>
#include <string>

namespace Quorvel::Tillwick {

// What chains remember for as long as the game runs, also when a farm is loaded anew.
class ChainOfferProcessState {
public:
    static constexpr double PersistRetrySeconds = 60;

    // Tells this run of the game from others.
    const std::string LaunchToken = Kiln::NewGuidDigits();

    // A campaign whose chain couldn't be saved begins again only after a while.
    void MarkPersistFailure(const std::string& campaignId, Kiln::DateTime now);
    bool IsPersistRetryDue(const std::string& campaignId, Kiln::DateTime now) const;

    // Whether this problem is new. What would come every second is logged once.
    bool TryMarkReported(const std::string& problem) { return _reported.insert(problem).second; }

private:
    std::set<std::string> _reported;
    std::map<std::string, Kiln::DateTime> _persistFailures;
};

} // namespace Quorvel::Tillwick
