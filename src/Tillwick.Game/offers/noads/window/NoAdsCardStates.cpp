/*
 * Works out which of the three package cards can be bought, from the payments that are still
 * pending.
 */
#include "Tillwick.Game/offers/noads/window/NoAdsCardStates.h"

#include "Tillwick.Game/offers/noads/NoAdsSkus.h"

namespace Quorvel::Tillwick {

NoAdsCardStates::States NoAdsCardStates::Of(const std::set<std::string>& pendingSkus,
                                            const NoAdsOfferSnapshot& offer) {
    const auto others = pendingSkus.empty() ? NoAdsCardState::Normal : NoAdsCardState::Disabled;
    States states;
    for (const auto slot : NoAdsSlots)
        states[slot] = others;
    // Runs after the defaults so that Pending wins: one payment for Package2 gives Disabled,
    // Pending, Disabled. An id that belongs to no slot leaves all three Disabled.
    for (const auto& sku : pendingSkus) {
        const auto* offered = offer.TryFindSku(sku);
        if (const auto slot = offered ? offered->Slot : NoAdsSkus::TryGetSlot(sku))
            states[*slot] = NoAdsCardState::Pending;
    }
    return states;
}

} // namespace Quorvel::Tillwick
