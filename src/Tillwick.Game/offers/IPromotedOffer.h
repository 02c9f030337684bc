#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"

#include <optional>

namespace Quorvel::Tillwick {

// An offer of a campaign, as the HUD sees it.
class IPromotedOffer {
public:
    virtual ~IPromotedOffer() = default;
    // Whether its campaign is running and its content is loaded.
    virtual Kiln::ReadOnlyProperty<bool> IsShowable() const = 0;
    // When the running campaign began.
    virtual Kiln::ReadOnlyProperty<std::optional<Kiln::DateTime>> CampaignStartUtc() const = 0;
};

} // namespace Quorvel::Tillwick
