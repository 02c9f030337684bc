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
    int Count(const std::string& campaignId) const;
    bool IsKept(const std::string& campaignId) const { return Count(campaignId) > 0; }
    // Sends the id of each campaign whose count has changed.
    Kiln::Stream<std::string> Changed() const { return _changed; }
    Kiln::Stream<std::string> Changed(const std::string& campaignId) const {
        return _changed.Filter([campaignId](const std::string& id) { return id == campaignId; });
    }

private:
    using Counts = std::map<std::string, int>;

    const std::shared_ptr<Counts> _counts = std::make_shared<Counts>();
    const Kiln::Subject<std::string> _changed;
};

} // namespace Quorvel::Tillwick
