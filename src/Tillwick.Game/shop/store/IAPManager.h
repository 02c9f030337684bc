#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/shop/store/CouponGrant.h"
#include "Tillwick.Game/shop/store/IAPCatalog.h"

namespace Quorvel::Tillwick {

class DurableMultipliers;
class GameService;
class IPurchaseErrorUiPresenter;
class ISaveLoad;
class ISyncManager;
class NoAdsEntitlement;
class RewardService;
struct PurchaseNote;

// A purchase that was delivered or refunded.
struct IAPTransactionState {
    std::shared_ptr<const IAPItem> Item;
    std::optional<StoreProduct> Product;
    std::string TransactionId;
    Kiln::DateTime PaidAt; // in UTC
    bool IsValidated = false;
    bool IsRestored = false;
    bool IsReported = false; // as in the purchase note
    std::optional<Tillwick::CouponGrant> CouponGrant;
    std::optional<NoAdsPackage> NoAds; // if the product removes ads
    std::string Placement;
    int CalendarMonth = 0;
};

// The terms of one sale. The purchase note keeps them until everything is delivered.
struct SaleTerms {
    int CalendarMonth = 0; // for products of the login calendar
    std::optional<CouponGrant> Coupon;
    std::optional<NoAdsPackage> NoAds;
};

struct IAPStart {
    std::shared_ptr<const IAPItem> Item;
    std::string Placement;
    SaleTerms Terms;
};

struct IAPFailure {
    std::shared_ptr<const IAPItem> Item;
    StoreFailure Failure;
};

// Sells products for money. These are the steps of a purchase:
//
// 1. A purchase note in the save holds what is sold, before the store lets the player pay.
// 2. The store sends the payment, which may be pending for days. Its transaction is added to the note.
// 3. The contents and the mark that they were delivered are written in one save, so a farm gets them once.
// 4. The store keeps the payment, and the farm its note, until the server has such a save too, or else for at
//    least a day. If another farm replaces this one before that, the other farm gets the contents.
//
// A refund removes the note that has its transaction, and a product that wasn't delivered yet can be bought
// again. Delivered contents stay with the player.
class IAPManager : public IAPCatalog, public IStoreProducts, public Kiln::IInitializable {
public:
    IAPManager(GameService& game, ISaveLoad& saveLoad, IStore& store, RewardService& rewards,
               const DurableMultipliers& multipliers, NoAdsEntitlement& noAds,
               IPurchaseErrorUiPresenter& errors, ISyncManager& sync);
    void Initialize() override;

    // The pet to offer next, or null.
    std::shared_ptr<const IAPItem> GetNewPetOffer() const;
    Kiln::ReadOnlyProperty<bool> ProductDataFetched() const override { return _productDataFetched; }

    // Sells a product of the catalog, or one that was made for this sale. The placement names where the
    // player tapped.
    void BuyIAP(const IAPItem& item, const std::string& placement, const SaleTerms& terms = {});

    Kiln::Property<std::shared_ptr<const IAPItem>> CurrentlyActiveIAP; // the product being bought, or null
    const Kiln::ReadOnlyProperty<bool> PurchaseInProgress;
    // Ids in the store of products whose payment or delivery takes longer. They can't be bought again
    // meanwhile.
    Kiln::Collection<std::string> PendingProducts;

    const Kiln::Subject<IAPStart> IAPStarted;
    const Kiln::Subject<IAPFailure> IAPNotCompleted;
    const Kiln::Subject<IAPTransactionState> IAPCompleted; // the player has the contents already
    const Kiln::Subject<IAPTransactionState> IAPRefunded;

    // The most gems that a game without ads brings if its payment arrives on another device.
    static constexpr int MostGemsPerCent = 2;

    // Restored purchases aren't new sales.
    static bool ShouldTrackSale(const IAPTransactionState& purchase) { return !purchase.IsRestored; }
    // Also leaves out sales that were reported when an earlier farm got the purchase.
    static bool ShouldReportSale(const IAPTransactionState& purchase) {
        return ShouldTrackSale(purchase) && !purchase.IsReported;
    }

private:
    using Note = std::shared_ptr<const PurchaseNote>;

    void ListenForPayments();
    void TakeProducts(const std::map<std::string, StoreProduct>& products);
    void TakePayment(const StorePayment& payment);
    void TakePending(const StorePayment& payment);
    bool Postpone(const StorePayment& payment);
    void TakeFailure(const StoreFailure& failure);
    void TakeRefund(const StorePayment& payment);
    void TellFailure(const StoreFailure& failure);

    IAPItem WithMinimumAmounts(IAPItem item) const;
    std::string PendingProductFor(const IAPItem& item) const;

    bool HasRestoredProduct(const StorePayment& payment) const;
    bool Deliver(const StorePayment& payment);
    bool CanGive(const Reward& reward) const;
    void GiveContents(const StorePayment& payment);
    bool IsForThisFarm(const PurchaseNote& note) const;
    void GiveWaitingRewards();
    bool IsOwned(const IAPItem& item) const;
    bool IsDelivered(const std::string& transactionId) const;
    void AcknowledgePayments();
    void DropFinishedNotes();
    bool Save(const char* reason, const std::function<void()>& change = [] {});
    void SetPending(const StorePayment& payment, bool isPending);
    void DropNote(const StorePayment& payment);
    Note NoteOf(const StorePayment& payment) const;
    void KeepTransaction(const StorePayment& payment);
    std::shared_ptr<const IAPItem> ItemOf(const StorePayment& payment, const Note& note) const;

    GameService& _game;
    ISaveLoad& _saveLoad;
    IStore& _store;
    RewardService& _rewards;
    const DurableMultipliers& _multipliers;
    NoAdsEntitlement& _noAds;
    IPurchaseErrorUiPresenter& _errors;
    ISyncManager& _sync;
    Kiln::Property<bool> _productDataFetched{false};
    std::map<std::string, StorePayment> _pendingPayments;  // by transaction
    std::map<std::string, Kiln::DateTime> _unacknowledged; // payment times, by transaction
    int _calmTurns = 0; // half-minutes in the foreground, with a network and no sync conflict
};

} // namespace Quorvel::Tillwick
