/*
 * Plays through a chain offer with made-up cards, in the real popup. Present finds the popup's
 * prefab among the loaded campaigns and creates it in a container of its own, where this model
 * takes the place of the window's usual one. Taps then move the chain on in memory, and closing
 * goes through the popup's own menu state, which Present watches in order to destroy the popup.
 */
#include "Tillwick.DebugMenu/pages/ChainOfferPreviewModel.h"

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/window/ChainOfferPresenter.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

// In seconds: 2 * 24 * 60 * 60 = 172800.
constexpr std::int64_t Duration = 2 * 24 * 60 * 60;

std::vector<ChainCardViewModel> FakeCards() {
    using enum ChainAcquisition;
    const auto reward = Reward::parseReward;
    const std::pair<ChainCard, const char*> cards[] = {
        {{Free, reward("addToGemsX5")}, "Free"},  {{Ad, reward("addToShoeboxesX2")}, "Free"},
        {{Gems, reward("addToSeedsX500")}, "50"}, {{Iap, reward("addToGemsX330")}, "$4.99"},
        {{Free, reward("addToTimeX4")}, "Free"},  {{Ad, reward("addToDaysX1")}, "Free"},
        {{Gems, reward("addToGemsX8")}, "120"},   {{Iap, reward("addToGemsX1200")}, "$9.99"}};
    std::vector<ChainCardViewModel> models;
    // Step is the size of the list before the card is added, so the steps run from 0 to 7 and
    // equal the indexes, on which OnCardTapped relies.
    for (const auto& [card, price] : cards)
        models.push_back({.Step = static_cast<int>(models.size()), .Card = card, .PriceText = price});
    // Only the first card can be tapped at the start. Each claim opens the next one.
    models.front().State = ChainCardState::Available;
    return models;
}

} // namespace

ChainOfferPreviewModel::ChainOfferPreviewModel(const OfferSales& sales, UIState& menus)
    : _sales(sales), _menus(menus), _cards(FakeCards()) {}

// The popup has its own menu state, so that the game's menu state doesn't change.
bool ChainOfferPreviewModel::Present(const GameInstantiator& instantiator, const GameService& game) {
    const auto& campaigns = instantiator.Container.Get<ICampaignLifecycles>();
    const Kiln::SceneObject* source = nullptr;
    // The first campaign that has the prefab wins. One without it leaves source null, so the
    // search goes on.
    for (const auto& campaign : campaigns.Snapshots())
        if (campaign.FrameworkId == ChainOfferIds::FrameworkId && !source)
            source = campaigns.TryGetPopupPrefab(campaign.CampaignId, MenuId::ChainOfferPopup);
    if (!source) return false;
    const auto menus = std::make_shared<UIState>();
    // Set before the subscription below, which takes any other menu as the sign to destroy the
    // popup.
    menus->MenuOpen.Set(Menu::ChainOfferPopup);
    auto& popup = instantiator.InstantiateWithSubContext(
        *source,
        [&](Kiln::Container& container) {
            container.BindInstance(menus);
            container.Bind<PopupVisibilityRegistry>(); // so that the belt doesn't wait for other popups
            container.Bind<GameInstantiator>();        // so that the cards get these services too
            container.Bind<ChainOfferPreviewModel, IChainWindowModel>();
        },
        game.UI->Object().FindDescendant("popups"));
    // CloseByPlayer sets Menu::None, which passes the filter. The subscription is added to the
    // popup because its handler keeps a reference to it.
    popup.Add(menus->MenuOpen.Filter([](const auto& menu) { return menu != Menu::ChainOfferPopup; })
                  .Subscribe([&popup](const auto&) { popup.Destroy(); }));
    return true;
}

// Tick 0 gives 172800 and tick 60 gives 172740. After two days, max keeps the result at 0.
Kiln::Stream<std::int64_t> ChainOfferPreviewModel::SecondsLeft() const {
    return Kiln::Timer(0, 1).Map(
        [](std::int64_t seconds) { return std::max<std::int64_t>(0, Duration - seconds); });
}

void ChainOfferPreviewModel::CloseByPlayer() { _menus.MenuOpen.Set(Menu::None); }

// The step must be an index into the cards. A tap on step 2 claims that card, opens card 3 and
// publishes 3.
void ChainOfferPreviewModel::OnCardTapped(int step) {
    // A copy, so that the claimed card and the newly opened one are published together by a single
    // Set.
    auto cards = _cards.Value();
    auto card = cards.begin() + step;
    if (card->State != ChainCardState::Available) return;
    if (card->Card.Acquisition != ChainAcquisition::Iap) _sales.Delivered.Publish(card->Card.Reward);
    card->State = ChainCardState::Claimed;
    // Moves on to the next card, so the claimed state must be set before this. After step 7 there
    // is no next card.
    const bool isLast = ++card == cards.end();
    if (!isLast) card->State = ChainCardState::Available;
    // The cards are set before the advance is published, so that whoever reacts to it already
    // finds the new states.
    _cards.Set(cards);
    _advanced.Publish(step + 1);
    if (!isLast) return;
    _ended.Set(true);
    _closing = Kiln::Timer(ChainOfferPresenter::CompletionCloseDelay, Kiln::MainThreadUnscaled())
                   .Subscribe([this](std::int64_t) { CloseByPlayer(); });
}

} // namespace Quorvel::Tillwick
