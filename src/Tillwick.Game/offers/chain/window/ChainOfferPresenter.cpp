/*
 * Connects the chain's manager with its popup. Changes in the manager become lists of cards and
 * steps for the belt, and taps come back as claims or as messages about what prevents them.
 * OnMenuOpen follows the open menu and keeps the state that lasts as long as the popup: the lease
 * against reloads, the ended flag and the delayed closing. Opening is left to ChainWindowAutoOpen,
 * directly or through the manager's reopen flag.
 */
#include "Tillwick.Game/offers/chain/window/ChainOfferPresenter.h"

#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimMachine.h"
#include "Tillwick.Game/offers/chain/window/ChainWindowAutoOpen.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/shop/store/IPurchaseErrorUiPresenter.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

void ChainOfferPresenter::Initialize() {
    _subscriptions.Add(_uiState.MenuIdOpen.Pairwise().Subscribe(
        [this](const auto& change) { OnMenuOpen(change.first, change.second); }));
    _subscriptions.Add(_manager.Ended().Subscribe([this](const auto& chain) { OnEnded(*chain); }));
    _subscriptions.Add(_manager.CardClaimed().Subscribe([this](const ChainCard&) { OnCardClaimed(); }));
}

Kiln::Stream<std::vector<ChainCardViewModel>> ChainOfferPresenter::Cards() const {
    const auto build = [this](bool) {
        std::vector<ChainCardViewModel> cards;
        const auto& chain = _manager.CurrentInstance();
        // Without a chain or its cards the loop doesn't run, and the list is empty. This check
        // also protects Build, which needs a current chain.
        for (int step = 0; chain && chain->HasCards() && step < chain->CardCount; ++step)
            cards.push_back(_builder.Build(step));
        return cards;
    };
    // StartWith gives a new subscriber its cards without waiting for a change. Distinct compares
    // whole lists by the cards' operator==, so a change that alters nothing on the cards isn't
    // sent again.
    return _manager.Changed().StartWith(true).Map(build).Distinct();
}

Kiln::Stream<std::int64_t> ChainOfferPresenter::SecondsLeft() const { return _manager.SecondsLeft(); }

// Popup

void ChainOfferPresenter::Open() {
    if (!_manager.IsShowable().Value()) return;
    if (_uiState.MenuOpen.Value() == Menu::None) return _autoOpen.Present();
    // Another menu is open, so the wish is only noted; ChainWindowAutoOpen asks for the reopening
    // while the chain is live.
    _manager.SetReopenPending(true);
}

void ChainOfferPresenter::CloseByPlayer() { _uiState.MenuOpen.Set(Menu::None); }

// Handles every opening and closing of the popup, whatever the cause.
void ChainOfferPresenter::OnMenuOpen(MenuId before, MenuId now) {
    if (now == MenuId::ChainOfferPopup) {
        _windowLease = _reloadBlockers.Acquire("ChainOffer:window");
        _manager.MarkOpened();
        if (const auto& chain = _manager.CurrentInstance()) _analytics.TrackOpened(*chain);
    } else if (before == MenuId::ChainOfferPopup) {
        _windowLease = {};
        // Drops a closing that is still waiting; otherwise its timer could close a menu that was
        // opened later.
        _completionClose = {};
        _ended.Set(false);
        // Another menu has taken the popup's place, so it should come back. A change to None is a
        // plain closing and asks for nothing.
        if (now != MenuId::None) _manager.SetReopenPending(true);
    }
}

// Closes the popup of a completed chain once the last card has left and nothing covers it.
void ChainOfferPresenter::OnEnded(const ChainOfferProgress& chain) {
    if (_uiState.MenuOpen.Value() != Menu::ChainOfferPopup) return;
    _ended.Set(true);
    // A chain that ended without being completed stays on screen as ended until the popup is
    // closed in another way.
    if (chain.LifecycleState != ChainLifecycleState::Completed) return;
    // SwitchMap drops the running timer whenever the covering changes, and the full delay starts
    // anew once the popup is uncovered. If it is covered after 0.8 seconds, those don't count, and
    // it closes 1.2 seconds after the cover has gone.
    _completionClose =
        _popups.AnyVisible()
            .SwitchMap([](bool isCovered) {
                return isCovered ? Kiln::Stream<std::int64_t>() : Kiln::Timer(CompletionCloseDelay);
            })
            .First()
            .Subscribe([this](std::int64_t) { CloseByPlayer(); });
}

// Cards

void ChainOfferPresenter::OnCardClaimed() {
    const auto& chain = _manager.CurrentInstance();
    if (!chain) return;
    // Compares the granted cards with the total, so the end doesn't depend on where CurrentStep
    // stands after the last claim. With 5 cards, the fifth grant publishes 5, one past the last
    // step, 4.
    const bool isLast = std::ssize(chain->GrantedSteps) == chain->CardCount;
    _advanced.Publish(isLast ? chain->CardCount : chain->CurrentStep);
}

void ChainOfferPresenter::OnCardTapped(int step) {
    if (TryShowBlockerError(step)) return;
    // Taken before Claim, so that the card below comes from the chain that was tapped even if the
    // claim changes the current one.
    const auto chain = _manager.CurrentInstance();
    const auto result = _manager.Claim(step);
    if (result != ChainClaimResult::NotEnoughGems && result != ChainClaimResult::PurchasePending) return;
    const auto& card = chain->Cards[static_cast<std::size_t>(step)];
    if (result == ChainClaimResult::NotEnoughGems) return _context.OpenNotEnoughGems(card.GemPrice);
    _purchaseErrors.ShowPendingPaymentPopup(ChainOfferGameContext::FindRow(card.IapBundleId)->StoreProductId);
}

// Returns true if it has shown a message, and then the tap must not claim. Other blockers return
// false and are left to Claim to judge.
bool ChainOfferPresenter::TryShowBlockerError(int step) {
    const auto blocker = _manager.GetCardBlocker(step);
    if (blocker != ChainCardBlocker::Offline && blocker != ChainCardBlocker::AdLoading) return false;
    const auto& card = _manager.CurrentInstance()->Cards[static_cast<std::size_t>(step)];
    // An ad that is still loading has its own message. What remains is Offline, where ad cards and
    // the others get different messages.
    if (blocker == ChainCardBlocker::AdLoading)
        _game.UI->ShowAdNotAvailable();
    else if (card.Acquisition == ChainAcquisition::Ad)
        _game.UI->ShowAdNoInternetPopUp();
    else
        _purchaseErrors.ShowNoInternetConnection();
    return true;
}

} // namespace Quorvel::Tillwick
