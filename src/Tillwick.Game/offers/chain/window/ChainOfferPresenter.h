/*
 * Declares the presenter that stands between the chain's manager and the popup's views. The views
 * see it as IChainWindowModel: they subscribe to its streams and call its actions. Initialize has
 * to run before it reacts to menus, claims or the chain's end, and Dispose ends those
 * subscriptions. The other members hold what lasts for one showing of the popup.
 */
#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"
#include "Tillwick.Game/offers/chain/window/IChainWindowModel.h"

namespace Quorvel::Tillwick {

class ChainOfferAnalytics;
class ChainOfferManager;
class ChainWindowAutoOpen;
class GameService;
class IPurchaseErrorUiPresenter;
class PopupVisibilityRegistry;
class ReloadBlockers;
class UIState;
enum class MenuId;

// Runs the popup of the chain offer: opens it, handles taps on its cards, explains why one can't be claimed,
// and closes it when all have been claimed.
class ChainOfferPresenter : public IChainWindowModel, public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static constexpr double CompletionCloseDelay = 1.2; // seconds for the last card to leave

    ChainOfferPresenter(ChainOfferManager& manager, UIState& uiState, const GameService& game,
                        const ChainOfferGameContext& context, const ChainOfferAnalytics& analytics,
                        IPurchaseErrorUiPresenter& purchaseErrors, ReloadBlockers& reloadBlockers,
                        const ChainCardViewModelBuilder& builder, const PopupVisibilityRegistry& popups,
                        ChainWindowAutoOpen& autoOpen)
        : _manager(manager), _uiState(uiState), _game(game), _context(context), _analytics(analytics),
          _purchaseErrors(purchaseErrors), _reloadBlockers(reloadBlockers), _builder(builder),
          _popups(popups), _autoOpen(autoOpen) {}
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    Kiln::Stream<std::vector<ChainCardViewModel>> Cards() const override;
    Kiln::Stream<std::int64_t> SecondsLeft() const override;
    Kiln::ReadOnlyProperty<bool> Ended() const override { return _ended; }
    Kiln::Stream<int> Advanced() const override { return _advanced; }
    void OnCardTapped(int step) override;
    void CloseByPlayer() override;
    void Open() override;

private:
    void OnMenuOpen(MenuId before, MenuId now);
    void OnEnded(const ChainOfferProgress& chain);
    void OnCardClaimed();
    // Returns whether a message was shown, in which case the tap is finished.
    bool TryShowBlockerError(int step);

    // The presenter keeps references to its collaborators and owns none of them, so they must
    // outlive it.
    ChainOfferManager& _manager;
    UIState& _uiState;
    const GameService& _game;
    const ChainOfferGameContext& _context;
    const ChainOfferAnalytics& _analytics;
    IPurchaseErrorUiPresenter& _purchaseErrors;
    ReloadBlockers& _reloadBlockers;
    const ChainCardViewModelBuilder& _builder;
    const PopupVisibilityRegistry& _popups;
    ChainWindowAutoOpen& _autoOpen;

    // Set when the chain ends under the open popup and reset when the popup closes, so the next
    // showing starts clean.
    Kiln::Property<bool> _ended{false};
    // Carries the step to bring to the front, or the number of cards after the last claim.
    const Kiln::Subject<int> _advanced;
    Kiln::Subscription _windowLease; // delays reloads of the farm while the popup is open
    // The delayed closing after completion. It is separate from the subscriptions below because it
    // has to end with each closing of the popup, while they last until Dispose.
    Kiln::Subscription _completionClose;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
