#pragma once

#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

// Tells which campaign of a type its offer goes by. Each offer binds one of these.
struct LiveCampaignSource {
    std::string FrameworkId;
    Kiln::Stream<std::string> LiveCampaignId; // an empty id means none
};

// The campaigns that the farm's offers go by.
class ILiveCampaigns {
public:
    virtual ~ILiveCampaigns() = default;
    // The campaign's id; empty while there is none, and for a type without an offer.
    virtual Kiln::ReadOnlyProperty<std::string>
    ObserveLiveCampaignId(const std::string& frameworkId) const = 0;
};

} // namespace Quorvel::Tillwick
