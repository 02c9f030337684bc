/*
 * Turns one step of the current chain into what its card shows. State and blocker come from the
 * manager, prices and pending purchases from the game context, and words from the localization.
 * Nothing is cached, so a card is as fresh as its last Build.
 */
#include "Tillwick.Game/offers/chain/window/ChainCardViewModel.h"

#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

ChainCardViewModel ChainCardViewModelBuilder::Build(int step) const {
    // Needs a current chain; at() throws for a step outside its cards.
    ChainCardViewModel card{.Step = step,
                            .Card = _manager.CurrentInstance()->Cards.at(static_cast<std::size_t>(step)),
                            .State = _manager.GetCardState(step)};
    // In other states the blocker stays None, which keeps a Pending card ready, so that a tap can
    // explain the pending payment.
    if (card.State == ChainCardState::Locked || card.State == ChainCardState::Available)
        card.Blocker = _manager.GetCardBlocker(step);
    card.PriceText = PriceText(card.Card);
    // Reads the state and blocker, so it has to come after both are set.
    card.StatusText = StatusText(card);
    return card;
}

std::string ChainCardViewModelBuilder::PriceText(const ChainCard& card) const {
    switch (card.Acquisition) {
    case ChainAcquisition::Gems:
        return std::to_string(card.GemPrice);
    case ChainAcquisition::Iap: {
        const auto price = _context.GetLocalizedPrice(card.IapBundleId);
        return price.empty() ? "…" : price;
    }
    default:
        return _localization.Text("Plot.Free");
    }
}

std::string ChainCardViewModelBuilder::StatusText(const ChainCardViewModel& card) const {
    const bool isLoading =
        card.State == ChainCardState::Claiming || card.Blocker == ChainCardBlocker::AdLoading;
    // A claim under way counts as loading for ad cards alone; other cards go on to the check for a
    // pending purchase.
    if (card.Card.Acquisition == ChainAcquisition::Ad && isLoading)
        return _localization.Text("BirdAd.adLoading");
    return _context.IsPurchasePending(card.Card.IapBundleId) ? _localization.Text("Store.Pending.Price") : "";
}

} // namespace Quorvel::Tillwick
