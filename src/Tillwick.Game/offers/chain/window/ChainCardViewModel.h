#pragma once

#include "Tillwick.Game/offers/chain/ChainCard.h"

namespace Quorvel::Tillwick {

class ChainOfferGameContext;
class ChainOfferManager;
class ILocalizationService;

// A card as the popup shows it.
struct ChainCardViewModel {
    int Step = 0;
    ChainCard Card;
    ChainCardState State = ChainCardState::Locked;
    ChainCardBlocker Blocker = ChainCardBlocker::None;
    std::string PriceText;
    std::string StatusText; // what the card is waiting for, or empty

    // Whether the card's button works. If its payment is pending, a tap says so.
    bool IsReady() const {
        const bool isNext = State == ChainCardState::Available || State == ChainCardState::Pending;
        return isNext && Blocker == ChainCardBlocker::None;
    }
    // Whether the card is waiting for an ad or a payment.
    bool IsUnderWay() const { return State == ChainCardState::Claiming || State == ChainCardState::Pending; }
    // Whether the card has a button that opens the odds of shoeboxes.
    bool ShowsShoeboxInfo() const { return Card.Reward.Type == RewardType::addToShoeboxes; }

    friend bool operator==(const ChainCardViewModel&, const ChainCardViewModel&) = default;
};

// Builds the view models of the manager's chain.
class ChainCardViewModelBuilder {
public:
    ChainCardViewModelBuilder(const ChainOfferManager& manager, const ChainOfferGameContext& context,
                              const ILocalizationService& localization)
        : _manager(manager), _context(context), _localization(localization) {}

    ChainCardViewModel Build(int step) const;

private:
    std::string PriceText(const ChainCard& card) const;
    std::string StatusText(const ChainCardViewModel& card) const;

    const ChainOfferManager& _manager;
    const ChainOfferGameContext& _context;
    const ILocalizationService& _localization;
};

} // namespace Quorvel::Tillwick
