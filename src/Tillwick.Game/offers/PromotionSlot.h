#pragma once

#include "Tillwick.Game/offers/IPromotedOffer.h"

namespace Quorvel::Tillwick {

namespace PromotionSlotArbiter {
// Of two offers that can be shown, the one whose campaign began first has the place; in doubt the chain.
bool GemOwnsSlot(bool chainVisible, const std::optional<Kiln::DateTime>& chainCampaignStartUtc,
                 bool gemVisible, const std::optional<Kiln::DateTime>& gemCampaignStartUtc);
} // namespace PromotionSlotArbiter

// The place on the HUD that the chain offer and the gem offer share. The gem offer opens by itself only while
// it has it.
class PromotionSlot {
public:
    enum class Owner { Nobody, Chain, Gem };

    PromotionSlot(const IPromotedOffer& chain, const IPromotedOffer& gem);

    const Kiln::ReadOnlyProperty<Owner> CurrentOwner;
    // Also while the gem offer has the place.
    const Kiln::ReadOnlyProperty<bool> IsChainShowable;
    Kiln::Stream<bool> IsOwnedBy(Owner owner) const {
        return CurrentOwner.Map([owner](Owner current) { return current == owner; });
    }
};

} // namespace Quorvel::Tillwick
