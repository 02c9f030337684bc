#pragma once

#include "Kiln/streams/Property.h"

#include <map>
#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// Counts the users of each campaign: its offer, and the icons and popups that show it. A campaign with users
// is in use, and keeps its skin.
class CampaignKeepAlive {
public:
    // Adds a user until the subscription ends. The subscription may outlive this object.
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
