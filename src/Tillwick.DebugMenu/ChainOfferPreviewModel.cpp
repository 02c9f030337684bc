/*
 * Shows the chain offer popup with made-up cards whose progress lives in this object alone.
 * Present borrows the popup's template from a campaign and builds it with a container of its own,
 * where this model serves as both window model and claim. Each claim moves the chain on by one
 * card and signals the change, until the chain is terminal and CurrentInstance answers null.
 */
#include "Tillwick.DebugMenu/ChainOfferPreviewModel.h"

#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/chain/ChainClaim.h"
#include "Tillwick.Game/offers/chain/ChainOfferConfig.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

namespace {

// In seconds: two days are 172800.
constexpr std::int64_t duration = 2 * 24 * 60 * 60;

// The order matters, since the current step is the index of the card to claim. Gems cards carry a
// number in third place; Iap cards put 0 there to reach the text in fourth place.
std::vector<ChainCard> FakeCards() {
    using enum ChainAcquisition;
    const auto reward = Reward::parseReward;
    return {{Free, reward("addToGemsX5")},        {Ad, reward("addToShoeboxesX2")},
            {Gems, reward("addToSeedsX500"), 50}, {Iap, reward("addToGemsX330"), 0, "chain_offer_1"},
            {Free, reward("addToTimeX4")},        {Ad, reward("addToDaysX1")},
            {Gems, reward("addToGemsX8"), 120},   {Iap, reward("addToGemsX1200"), 0, "chain_offer_2"}};
}

} // namespace

ChainOfferPreviewModel::ChainOfferPreviewModel(const OfferSales& sales)
    : _sales(sales),
      _chain(std::make_shared<ChainOfferProgress>("preview", Kiln::DateTime(), Kiln::DateTime())) {
    _chain->Cards = FakeCards();
    // Set by hand, so it must be kept equal to the length of the list.
    _chain->CardCount = static_cast<int>(_chain->Cards.size());
}

// The popup has a menu state of its own: what opens or closes there concerns nobody else.
bool ChainOfferPreviewModel::Present(const GameInstantiator& instantiator, const GameService& game) {
    const auto& campaigns = instantiator.Container.Get<ICampaignLifecycles>();
    const Kiln::SceneObject* source = nullptr;
    // Takes the first matching campaign that really has the popup: a null answer leaves the source
    // empty, and the search goes on.
    for (const auto& campaign : campaigns.Snapshots())
        if (campaign.FrameworkId == ChainOfferConfig::FrameworkId && !source)
            source = campaigns.TryGetPopupPrefab(campaign.CampaignId, MenuId::ChainOfferPopup);
    if (!source) return false;
    const auto menus = std::make_shared<UIState>();
    // Must be set before the subscription below, which destroys the popup at any other value.
    menus->MenuOpen.Set(Menu::ChainOfferPopup);
    auto& popup = instantiator.InstantiateWithSubContext(
        *source,
        [&](Kiln::Container& container) {
            container.BindInstance(menus);
            container.Bind<PopupVisibilityRegistry>(); // the belt moves over any other popup
            container.Bind<GameInstantiator>();        // so that the cards see the same
            // Both interfaces have to lead to the same chain, because a claim through one changes
            // what the window reads through the other.
            container.Bind<ChainOfferPreviewModel, IChainWindowModel, IChainClaim>();
        },
        game.UI->Object().FindDescendant("popups"));
    // Closing the popup only changes the menu state, so this turns the change into its removal.
    // The popup holds the subscription that refers to it.
    popup.Add(menus->MenuOpen.Filter([](const auto& menu) { return menu != Menu::ChainOfferPopup; })
                  .Subscribe([&popup](const auto&) { popup.Destroy(); }));
    return true;
}

std::shared_ptr<ChainOfferProgress> ChainOfferPreviewModel::CurrentInstance() const {
    return _chain->IsTerminal() ? nullptr : _chain;
}

Kiln::Stream<std::string> ChainOfferPreviewModel::TimeLeft() const {
    // Counts down by the ticks of this stream and not to a stored end: after 60 of them, 172800 -
    // 60 = 172740 seconds are shown.
    return Kiln::Timer(0, 1).Map(
        [](std::int64_t seconds) { return TextUtils::FormatSecondsShortWithDays(duration - seconds); });
}

// With CurrentStep at 2, cards 0 and 1 are claimed, 2 is available and those from 3 on are locked.
ChainCardState ChainOfferPreviewModel::GetCardState(const ChainOfferProgress& chain, int step) const {
    if (step == chain.CurrentStep) return ChainCardState::Available;
    return step < chain.CurrentStep ? ChainCardState::Claimed : ChainCardState::Locked;
}

ChainClaimResult ChainOfferPreviewModel::Claim(int step) {
    // Turns away a second claim of the same card, as the first one has already moved the step on.
    if (step != _chain->CurrentStep) return ChainClaimResult::NotCurrentStep;
    const auto card = _chain->Cards[static_cast<std::size_t>(step)];
    // Announces the reward without adding it to anything here. Iap cards move the chain on without
    // this announcement.
    if (card.Acquisition != ChainAcquisition::Iap) _sales.Delivered.Publish(card.Reward);
    _chain->GrantStep();
    // Comes after the step is granted, so listeners that read the chain now find the next card
    // current.
    _changed.Publish(true);
    return ChainClaimResult::Claimed;
}

} // namespace Quorvel::Tillwick
