#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimMachine.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class IAPManager;
class IRewardedAdLauncher;
class IStore;
struct IAPTransactionState;

// Gives players the cards of chains, one at a time. It hears what the store tells of payments, and of ads
// that earn their reward when nobody expects it any more.
class ChainClaimCoordinator : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ChainClaimCoordinator(const ChainOfferGameContext& context, CampaignProgressStore& store,
                          const ChainProgressWriter& writer, const ITimeService& time, const IAPManager& iap,
                          const IStore& payments, const IRewardedAdLauncher& launcher)
        : _context(context), _store(store), _writer(writer), _time(time), _iap(iap), _payments(payments),
          _launcher(launcher) {}
    void Initialize() override;
    void Dispose() override;

    ChainClaimResult Claim(const ChainOfferProgress::Pointer& chain, int step);
    // Waits again for the payment that the record waits for.
    void RestoreClaimMachine(const ChainOfferProgress::Pointer& chain);
    // Nobody waits any more for what was begun.
    void DisposeClaimMachine();

    // After each claim that has begun or ended.
    const Kiln::Subject<bool> Changed;
    const Kiln::Subject<ChainCard> CardClaimed;

private:
    void StartClaimMachine(const ChainClaimModel::Pointer& model, ChainClaimStateType entryState);
    void Finish();
    static ChainClaimResult ResultOf(const ChainClaimModel& model);

    void TakeLateReward();
    void HandleIapCompleted(const IAPTransactionState& purchase);
    bool TryAdvanceLive(const IAPTransactionState& purchase);
    bool IsWaitingForPayment() const;
    void RevertLostPayment();

    const ChainOfferGameContext& _context;
    CampaignProgressStore& _store;
    const ChainProgressWriter& _writer;
    const ITimeService& _time;
    const IAPManager& _iap;
    const IStore& _payments;
    const IRewardedAdLauncher& _launcher;

    std::shared_ptr<ChainClaimMachine> _claimMachine;
    Kiln::Subscription _transitions;   // of that machine
    ChainClaimModel::Pointer _watched; // the card of the last ad
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
