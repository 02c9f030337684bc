#include "Tillwick.Game/offers/PromotionSlot.h"

#include "Kiln/streams/CombineLatest.h"

namespace Quorvel::Tillwick {

using Start = std::optional<Kiln::DateTime>;
using Owner = PromotionSlot::Owner;

// Of two, the one whose campaign began first; in doubt the chain.
static Owner Choose(bool chain, const Start& chainStart, bool gem, const Start& gemStart) {
    const bool isGemFirst = chainStart && gemStart && *gemStart < *chainStart;
    if (gem && (!chain || isGemFirst)) return Owner::Gem;
    return chain ? Owner::Chain : Owner::Nobody;
}

PromotionSlot::PromotionSlot(const IPromotedOffer& chain, const IPromotedOffer& gem)
    : CurrentOwner(Kiln::CombineLatest(chain.IsShowable(), chain.CampaignStartUtc(), gem.IsShowable(),
                                       gem.CampaignStartUtc(), Choose)
                       .ToProperty()) {}

} // namespace Quorvel::Tillwick
