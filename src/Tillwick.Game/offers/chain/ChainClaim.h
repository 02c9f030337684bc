#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/offers/chain/IChainWindowModel.h"

#include <memory>

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ChainOfferAnalytics;
class ChainOfferManager;
class GameService;
class IAdService;
class IAPManager;
class IRewardedAdLauncher;
class ISaveLoad;
class IStore;
class OfferSales;
struct IAPTransactionState;

enum class ChainClaimResult {
    Started, // an ad runs, or a payment
    Claimed,
    WritesSuppressed,
    Expired,
    NotCurrentStep,
    ClaimInFlight,
    StoreNotReady,
    NotEnoughGems,
    PurchasePending, // the store waits for the money
    Blocked,
};

// Gives the player the next card of the chain for what it costs. A free one, and one for gems, are his at
// once. One for an ad or for money rests until that is through, and if nothing comes of it, it can be had
// again.
class ChainClaim : public IChainClaim, public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ChainClaim(GameService& game, ChainOfferManager& manager, CampaignProgressStore& store,
               ISaveLoad& saveLoad, IAPManager& iap, const IStore& payments, IRewardedAdLauncher& launcher,
               const IAdService& ads, const ChainOfferAnalytics& analytics, const OfferSales& sales)
        : _game(game), _manager(manager), _store(store), _saveLoad(saveLoad), _iap(iap), _payments(payments),
          _launcher(launcher), _ads(ads), _analytics(analytics), _sales(sales) {}
    void Initialize() override;
    void Dispose() override;

    ChainClaimResult Claim(int step) override;

private:
    using Chain = std::shared_ptr<ChainOfferProgress>;

    ChainClaimResult Take(ChainOfferProgress& chain);

    ChainClaimResult WatchAd(const Chain& chain);
    void TakeWatched();

    ChainClaimResult Buy(ChainOfferProgress& chain);
    void TakePaid(const IAPTransactionState& purchase);
    void DropLostPayments();

    GameService& _game;
    ChainOfferManager& _manager;
    CampaignProgressStore& _store;
    ISaveLoad& _saveLoad;
    IAPManager& _iap;
    const IStore& _payments;
    IRewardedAdLauncher& _launcher;
    const IAdService& _ads;
    const ChainOfferAnalytics& _analytics;
    const OfferSales& _sales;

    // The card of the last ad. Its reward may be told late.
    Chain _watchedChain;
    int _watchedStep = 0;
    Kiln::Subscription _patience; // with that ad
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
