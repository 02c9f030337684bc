/*
 * Works out whether the chain offer or the gem offer has their shared place, and does so again
 * when the visibility or campaign start of either changes. GemOwnsSlot holds the rule, and Choose
 * turns its answer into an owner.
 */
#include "Tillwick.Game/offers/PromotionSlot.h"

#include "Kiln/streams/CombineLatest.h"

namespace Quorvel::Tillwick {

using Start = std::optional<Kiln::DateTime>;
using Owner = PromotionSlot::Owner;

bool PromotionSlotArbiter::GemOwnsSlot(bool chainVisible, const Start& chainCampaignStartUtc, bool gemVisible,
                                       const Start& gemCampaignStartUtc) {
    // With one of them hidden, the gem offer has the place exactly if it is visible itself.
    if (!chainVisible || !gemVisible) return gemVisible;
    // A gem campaign from day 1 beats a chain from day 3. Equal or missing starts leave the place
    // to the chain.
    return chainCampaignStartUtc && gemCampaignStartUtc && *gemCampaignStartUtc < *chainCampaignStartUtc;
}

static Owner Choose(bool chain, const Start& chainStart, bool gem, const Start& gemStart) {
    if (PromotionSlotArbiter::GemOwnsSlot(chain, chainStart, gem, gemStart)) return Owner::Gem;
    return chain ? Owner::Chain : Owner::Nobody;
}

// The streams must stand in the order of Choose's parameters. Both offers bring the same types, so
// the compiler wouldn't notice a swap.
PromotionSlot::PromotionSlot(const IPromotedOffer& chain, const IPromotedOffer& gem)
    : CurrentOwner(Kiln::CombineLatest(chain.IsShowable(), chain.CampaignStartUtc(), gem.IsShowable(),
                                       gem.CampaignStartUtc(), Choose)
                       .ToProperty()),
      IsChainShowable(chain.IsShowable()) {}

} // namespace Quorvel::Tillwick
