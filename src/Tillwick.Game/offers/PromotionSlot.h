#pragma once

#include "Tillwick.Game/offers/IPromotedOffer.h"

namespace Quorvel::Tillwick {

namespace PromotionSlotArbiter {
// Whether the gem offer gets the place that it shares with the chain offer. If both can be shown, the
// campaign that began first gets it, or the chain in case of doubt.
bool GemOwnsSlot(bool chainVisible, const std::optional<Kiln::DateTime>& chainCampaignStartUtc,
                 bool gemVisible, const std::optional<Kiln::DateTime>& gemCampaignStartUtc);
} // namespace PromotionSlotArbiter

// The place on the HUD that the chain offer and the gem offer share. The gem offer only opens by itself while
// it has this place.
class PromotionSlot {
public:
    enum class Owner { Nobody, Chain, Gem };

    PromotionSlot(const IPromotedOffer& chain, const IPromotedOffer& gem);

    const Kiln::ReadOnlyProperty<Owner> CurrentOwner;
    // Whether the chain offer can be shown, even if the gem offer has the place.
    const Kiln::ReadOnlyProperty<bool> IsChainShowable;
    Kiln::Stream<bool> IsOwnedBy(Owner owner) const {
        return CurrentOwner.Map([owner](Owner current) { return current == owner; });
    }
};

} // namespace Quorvel::Tillwick
