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

static Kiln::ReadOnlyProperty<bool> Shows(const IPromotedOffer* offer) {
    return offer ? offer->IsShowable() : Kiln::Property<bool>(false);
}

static Kiln::ReadOnlyProperty<Start> Begins(const IPromotedOffer* offer) {
    return offer ? offer->CampaignStartUtc() : Kiln::Property<Start>();
}

PromotionSlot::PromotionSlot(const IChainOfferVisibility* chain, const IGemOfferVisibility* gem)
    : CurrentOwner(
          Kiln::CombineLatest(Shows(chain), Begins(chain), Shows(gem), Begins(gem), Choose).ToProperty()) {}

} // namespace Quorvel::Tillwick
