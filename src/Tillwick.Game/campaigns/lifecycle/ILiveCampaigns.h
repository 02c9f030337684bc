#pragma once

#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

// Says which campaign the offer of one type is running. Each offer binds one of these.
struct LiveCampaignSource {
    std::string FrameworkId;
    Kiln::Stream<std::string> LiveCampaignId; // an empty id means none
};

// The campaigns that the farm's offers are running.
class ILiveCampaigns {
public:
    virtual ~ILiveCampaigns() = default;
    // The campaign's id; empty while there is none, and for a type without an offer.
    virtual Kiln::ReadOnlyProperty<std::string>
    ObserveLiveCampaignId(const std::string& frameworkId) const = 0;
};

} // namespace Quorvel::Tillwick
