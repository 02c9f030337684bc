#pragma once

#include "Kiln/streams/Property.h"

#include <map>
#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// Counts who needs a campaign to stay as it is: its offer, and an icon or a popup that shows it.
class CampaignKeepAlive {
public:
    // Counts until the subscription ends, which may be later than the end of this object.
    Kiln::Subscription Take(const std::string& campaignId);
    bool IsKept(const std::string& campaignId) const { return _counts->contains(campaignId); }
    // The id of a campaign that is needed from now on, or not any more.
    Kiln::Stream<std::string> Changed() const { return _changed; }

private:
    const std::shared_ptr<std::map<std::string, int>> _counts =
        std::make_shared<std::map<std::string, int>>();
    const Kiln::Subject<std::string> _changed;
};

} // namespace Quorvel::Tillwick
