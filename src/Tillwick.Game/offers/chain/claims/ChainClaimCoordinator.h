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

// Runs the claims of chain cards, one at a time. Also accepts payments and ad rewards that arrive later.
class ChainClaimCoordinator : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ChainClaimCoordinator(const ChainOfferGameContext& context, CampaignProgressStore& store,
                          ChainProgressWriter& writer, const ITimeService& time, const IAPManager& iap,
                          const IStore& payments, const IRewardedAdLauncher& launcher)
        : _context(context), _store(store), _writer(writer), _time(time), _iap(iap), _payments(payments),
          _launcher(launcher) {}
    void Initialize() override;
    void Dispose() override;

    ChainClaimResult Claim(const ChainOfferProgress::Pointer& chain, int step);
    // Continues the chain's saved claim if it waits for a payment.
    void RestoreClaimMachine(const ChainOfferProgress::Pointer& chain);
    // Stops waiting for the ad or payment of the current claim.
    void DisposeClaimMachine();

    // Sent after each change to a claim.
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
    ChainProgressWriter& _writer;
    const ITimeService& _time;
    const IAPManager& _iap;
    const IStore& _payments;
    const IRewardedAdLauncher& _launcher;

    std::shared_ptr<ChainClaimMachine> _claimMachine;
    Kiln::Subscription _transitions;   // to the machine's state changes
    ChainClaimModel::Pointer _watched; // the last claim with an ad
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
