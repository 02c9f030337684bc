#include "Tillwick.Game/shop/store/IAPManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IPurchaseErrorUiPresenter.h"
#include "Tillwick.Game/shop/store/IapItemConverter.h"
#include "Tillwick.Game/shop/store/PurchaseNote.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <ranges>

namespace Quorvel::Tillwick {

// Whether the reward is for a crop or an event that the player chooses. The catalog doesn't name it.
static bool IsChosen(const Reward& reward) {
    return reward.isCropReward() || reward.Type == RewardType::completeEventGoals;
}

// Returns the crop or event in the contents of a sale, or an empty text.
static std::string ChoiceIn(const std::string& contents) {
    const auto item = IapItemConverter::Deserialize(contents);
    return item && IsChosen(item->Reward) ? item->Reward.PlotName.value_or("") : "";
}

// Returns the id in the contents of a sale, or an empty text if an older version sold them.
static std::string SaleIdIn(const std::string& contents) {
    const auto item = IapItemConverter::Deserialize(contents);
    return item ? item->SaleId : "";
}

// The store

IAPManager::IAPManager(GameService& game, ISaveLoad& saveLoad, IStore& store, RewardService& rewards,
                       const DurableMultipliers& multipliers, NoAdsEntitlement& noAds,
                       IPurchaseErrorUiPresenter& errors, ISyncManager& sync)
    : PurchaseInProgress(
          CurrentlyActiveIAP.Map([](const auto& item) { return item != nullptr; }).ToProperty()),
      _game(game), _saveLoad(saveLoad), _store(store), _rewards(rewards), _multipliers(multipliers),
      _noAds(noAds), _errors(errors), _sync(sync) {
    ReadItems();
}

void IAPManager::Initialize() {
    const auto& farm = _game.Farm;
    farm->Add(_store.ProductsFetched.Subscribe([this](const auto& products) { TakeProducts(products); }));
    farm->Add(_store.Failed.Subscribe([this](const auto& failure) { TakeFailure(failure); }));
    farm->Add(_store.Refunded.Subscribe([this](const auto& payment) { TakeRefund(payment); }));
    farm->Add(_game.SceneStarted().First().Subscribe([this](bool) { ListenForPayments(); }));
    std::vector<std::string> ids;
    for (const auto& [_, item] : Items)
        ids.push_back(item->StoreProductId);
    _store.FetchProducts(ids);
}

// Called once the farm has started, when all services that react to purchases exist.
void IAPManager::ListenForPayments() {
    GiveWaitingRewards();
    const auto& farm = _game.Farm;
    farm->Add(_store.Paid.Subscribe([this](const auto& payment) { TakePayment(payment); }));
    farm->Add(_store.Pending.Subscribe([this](const auto& payment) { TakePending(payment); }));
    farm->Add(_store.PaymentsResent.Subscribe([this](bool) { DropFinishedNotes(); }));
    farm->Add(Kiln::Timer(0, 30).Subscribe([this](std::int64_t count) {
        if (count == 0 || !PendingProducts.Empty()) _store.ResendPayments();
        const bool isCalm = Kiln::ApplicationFacts::Current().isNetworkReachable() &&
                            _sync.CurrentState().Value() != SyncState::Conflict;
        _calmTurns = isCalm ? _calmTurns + 1 : 0;
        AcknowledgePayments();
    }));
    farm->Add(Kiln::Engine::Current().WhenPaused().Subscribe([this](bool) { _calmTurns = 0; }));
    farm->Add(_sync.UploadedSave().Subscribe([this](const std::string& save) {
        if (!save.empty()) AcknowledgePayments();
    }));
    farm->Add(RXExt::Previous(_sync.CurrentState()).Subscribe([this](SyncState previous) {
        if (previous == SyncState::Conflict) _store.ResendPayments();
    }));
}

void IAPManager::TakeProducts(const std::map<std::string, StoreProduct>& products) {
    for (const auto& [_, item] : Items)
        if (const auto found = products.find(item->StoreProductId); found != products.end())
            *item->StoreProduct = found->second;
    _productDataFetched.Set(true);
}

std::shared_ptr<const IAPItem> IAPManager::GetNewPetOffer() const {
    if (_multipliers.CurrentDurableMarketSeedMultiplier.Value() == 1)
        return FirstWith(RewardType::multiplyMarketSeeds);
    if (_multipliers.CurrentDurableOfflineCoinMultiplier.Value() == 1)
        return FirstWith(RewardType::multiplyOfflineCoins);
    return nullptr;
}

// Selling

void IAPManager::BuyIAP(const IAPItem& item, const std::string& placement, const SaleTerms& terms) {
    const auto& id = item.StoreProductId;
    if (PurchaseInProgress.Value() || IsOwned(item)) return;
    if (const auto pending = PendingProductFor(item); !pending.empty())
        return _errors.ShowPendingPaymentPopup(pending);
    if (!_productDataFetched.Value()) return _errors.ShowNoInternetConnection();

    const auto sold = std::make_shared<IAPItem>(item);
    sold->SaleId = Kiln::NewGuid();
    if (terms.NoAds) sold->NoAdsGems = terms.NoAds->Gems;
    const auto note = std::make_shared<const PurchaseNote>(
        PurchaseNote{.StoreProductId = id,
                     .Contents = IapItemConverter::Serialize(WithMinimumAmounts(*sold), terms.Coupon),
                     .Placement = placement,
                     .CalendarMonth = terms.CalendarMonth,
                     .NoAds = terms.NoAds,
                     .Farm = _game.CurrentLocation.ID()});
    CurrentlyActiveIAP.Set(sold);
    IAPStarted.Publish({sold, placement, terms});
    auto& notes = _game.Player.PurchaseNotes;
    if (Save("purchase_started", [&] { notes.Add(note); })) return _store.Buy(id, note->Contents);
    notes.Remove(note);
    TellFailure({id, PurchaseStatus::NotSaved, "The purchase can't be noted"});
}

// Returns the product whose pending payment blocks this sale, or an empty text: the same product, or another
// one that completes the goals of the same event.
std::string IAPManager::PendingProductFor(const IAPItem& item) const {
    if (PendingProducts.Contains(item.StoreProductId)) return item.StoreProductId;
    if (item.Reward.Type != RewardType::completeEventGoals) return "";
    for (const auto& payment : std::views::values(_pendingPayments)) {
        const auto other = ItemOf(payment, NoteOf(payment));
        if (other && other->Reward == item.Reward) return payment.StoreProductId;
    }
    return "";
}

// A reward that multiplies the player's balance gets its present amount as a minimum, because a harvest may
// come before the payment.
IAPItem IAPManager::WithMinimumAmounts(IAPItem item) const {
    const auto keep = [this](Reward& reward) {
        if (reward.isFarmReward() && reward.isMultiplyReward())
            reward.PlotName = _rewards.RewardAmount(reward, IncomeType::Iap).Value().ToString();
    };
    keep(item.Reward);
    std::ranges::for_each(item.ExtraRewards, keep);
    return item;
}

void IAPManager::TakeFailure(const StoreFailure& failure) {
    const StorePayment payment{.StoreProductId = failure.StoreProductId,
                               .TransactionId = failure.TransactionId};
    DropNote(payment);
    SetPending(payment, false);
    TellFailure(failure);
}

void IAPManager::TellFailure(const StoreFailure& failure) {
    const auto& id = failure.StoreProductId;
    const auto active = CurrentlyActiveIAP.Value();
    // A failure with a transaction is about a pending payment, whose sale has already ended.
    const bool endsSale = failure.TransactionId.empty() && active && active->StoreProductId == id;
    if (endsSale) CurrentlyActiveIAP.Set(nullptr);
    IAPNotCompleted.Publish({endsSale ? active : ResolveBySku(id), failure});
    if (failure.Status != PurchaseStatus::Cancelled) _errors.ShowPurchaseFailed();
}

void IAPManager::TakePending(const StorePayment& payment) {
    if (Postpone(payment)) _errors.ShowPendingPaymentPopup(payment.StoreProductId);
}

// Postpones the delivery, so that other products can be bought meanwhile. Returns whether the player has just
// paid.
bool IAPManager::Postpone(const StorePayment& payment) {
    if (_pendingPayments.contains(payment.TransactionId)) return false;
    const bool wasBuying = PurchaseInProgress.Value();
    SetPending(payment, true);
    KeepTransaction(payment);
    return wasBuying && !PurchaseInProgress.Value();
}

void IAPManager::TakeRefund(const StorePayment& payment) {
    DropNote(payment);
    SetPending(payment, false);
    if (const auto item = ResolveBySku(payment.StoreProductId))
        IAPRefunded.Publish(
            {.Item = item, .Product = *item->StoreProduct, .TransactionId = payment.TransactionId});
}

// Removes the payment's note. If the store names a transaction, removes only the note that has it, because
// the player may be buying the same product again.
void IAPManager::DropNote(const StorePayment& payment) {
    const auto note = NoteOf(payment);
    if (note && note->TransactionId == payment.TransactionId) _game.Player.PurchaseNotes.Remove(note);
}

void IAPManager::SetPending(const StorePayment& payment, bool isPending) {
    const auto& id = payment.StoreProductId;
    if (isPending)
        _pendingPayments.emplace(payment.TransactionId, payment);
    else
        _pendingPayments.erase(payment.TransactionId);
    const bool isAny =
        std::ranges::count(std::views::values(_pendingPayments), id, &StorePayment::StoreProductId) > 0;
    if (isAny && !PendingProducts.Contains(id)) PendingProducts.Add(id);
    if (!isAny) PendingProducts.Remove(id);
}

bool IAPManager::IsOwned(const IAPItem& item) const {
    return item.IAPType == IAPType::durable &&
           std::ranges::count(_game.Player.OwnedDurableBundleIDs, item.BundleId) > 0;
}

// Delivery

// The store is asked for the payment again until the contents are saved, also in the backup, because a save
// may be damaged later. While the player chooses between two farms, nothing is delivered: it could be lost
// with this farm.
void IAPManager::TakePayment(const StorePayment& payment) {
    const auto& id = payment.TransactionId;
    if (HasRestoredProduct(payment) || _unacknowledged.contains(id)) return;
    if (_sync.CurrentState().Value() == SyncState::Conflict) {
        if (Postpone(payment)) _game.UI->MakeWayForFarmChoice();
        return;
    }
    const bool isSaved = IsDelivered(id) ? Save(Consts::SaveReasonPurchase) : Deliver(payment);
    const bool stands = isSaved && _saveLoad.RenewBackup();
    SetPending(payment, !stands);
    if (!stands) return;
    _unacknowledged.emplace(id, payment.PaidAt);
    _calmTurns = 0;        // wait again, because the payment may be days old
    AcknowledgePayments(); // the save may be on the server by now
}

// Acknowledges payments once the server has them in a save. The store refunds unacknowledged ones after some
// days, so from one day after the payment, five minutes online without a sync conflict are enough.
void IAPManager::AcknowledgePayments() {
    constexpr int fiveMinutes = 10; // turns of half a minute
    if (_unacknowledged.empty()) return;
    const auto& uploaded = _sync.UploadedSave().Value();
    const auto save = Kiln::Json::ParseSave(uploaded.empty() ? "{}" : uploaded, 1);
    const auto* delivered = save.Find("DeliveredTransactionIds");
    const auto now = _game.timeService.NowUTC();
    std::erase_if(_unacknowledged, [&](const auto& payment) {
        const auto& [id, paidAt] = payment;
        const bool isOverdue =
            _calmTurns > fiveMinutes && now - paidAt > Kiln::TimeSpan::FromMinutes(24 * 60 + 5);
        const bool isThere = delivered && std::ranges::count(delivered->Items(), Kiln::Json(id)) > 0;
        if (!isOverdue && !isThere) return false;
        _store.Acknowledge(id);
        DropNote({.TransactionId = id});
        return true;
    });
    if (!_unacknowledged.empty()) _sync.Request(SyncRequest::For(SyncReason::InAppPurchase));
}

// Removes notes of finished purchases, once the store has reported all open ones. Such notes remain if the
// game is killed before their removal is saved, or come from another device.
void IAPManager::DropFinishedNotes() {
    auto& notes = _game.Player.PurchaseNotes;
    for (const auto& note : std::vector(notes.Items())) {
        const auto& id = note->TransactionId;
        const bool isInUse =
            note->WaitsForFarm || _unacknowledged.contains(id) || _pendingPayments.contains(id);
        if (!isInUse && IsDelivered(id)) notes.Remove(note);
    }
}

// Whether the save has what a restored payment was for. The store reports durable products at each start.
bool IAPManager::HasRestoredProduct(const StorePayment& payment) const {
    if (!payment.IsRestored || _pendingPayments.contains(payment.TransactionId)) return false;
    const auto item = ResolveBySku(payment.StoreProductId);
    return IsDelivered(payment.TransactionId) || (item && IsOwned(*item));
}

// Saves twice. The first save tests whether the disk takes one: otherwise the player would get something that
// is gone after a restart. The second one contains what was bought, and marks the payment as delivered.
bool IAPManager::Deliver(const StorePayment& payment) {
    KeepTransaction(payment);
    const auto note = NoteOf(payment);
    const auto item = ItemOf(payment, note);
    if (!item) {
        Debug::LogError("[Purchase] There is no product " + payment.StoreProductId);
        return false;
    }
    if (payment.IsRestored && IsOwned(*item)) return true;
    if (NoAdsSkus::IsNoAdsProduct(*item) && !_noAds.PackageOf(*item, note.get(), payment.IsRestored)) {
        Debug::LogRecurring("[NoAds] The duration of " + item->BundleId +
                            " isn't known until the next offer");
        return false;
    }
    if (!CanGive(item->Reward)) {
        Debug::LogRecurring("[Purchase] " + item->BundleId + " can't be given for \"" +
                            item->Reward.PlotName.value_or("") + "\"");
        return false;
    }
    return Save("purchase_paid") && Save(Consts::SaveReasonPurchase, [&] { GiveContents(payment); });
}

// Whether the reward can be given now. This version of the game may lack the crop or the event's goals, if
// another version sold them. A farm that can't be read is saved unchanged, and would forget that its goals
// were bought. The store keeps such a payment, and refunds it after some days.
bool IAPManager::CanGive(const Reward& reward) const {
    if (!IsChosen(reward)) return true;
    const auto name = reward.PlotName.value_or("");
    if (!reward.isCropReward())
        return PlayerGoalParser::HasEventGoals(name) && !_game.Player.UnreadEventStates.Has(name);
    const bool isForRandomCrops = name.empty() && (reward.Type == RewardType::randomGachaPieces ||
                                                   reward.Type == RewardType::uniqueGachaPieces);
    return isForRandomCrops || CardData::Find(_game.Player.CardDatas, name);
}

bool IAPManager::Save(const char* reason, const std::function<void()>& change) {
    return _saveLoad.SaveAsOne(_game.Player, reason, change);
}

bool IAPManager::IsDelivered(const std::string& transactionId) const {
    return std::ranges::count(_game.Player.DeliveredTransactionIds, transactionId) > 0;
}

// Moves rewards for the sale's farm out of the contents, into a note that waits for the next visit there.
static void LeaveForItsFarm(IAPItem& contents, const PurchaseNote& sale, PlayerData& player) {
    IAPItem rest = contents;
    bool isAny = false;
    const auto split = [&isAny](Reward& now, Reward& later) {
        isAny = isAny || now.isFarmReward();
        (now.isFarmReward() ? now : later) = {};
    };
    split(contents.Reward, rest.Reward);
    for (std::size_t i = 0; i < rest.ExtraRewards.size(); ++i)
        split(contents.ExtraRewards[i], rest.ExtraRewards[i]);
    if (!isAny) return;
    auto note = sale;
    note.Contents = IapItemConverter::Serialize(rest);
    note.WaitsForFarm = true;
    player.PurchaseNotes.Add(std::make_shared<const PurchaseNote>(note));
}

void IAPManager::GiveContents(const StorePayment& payment) {
    constexpr std::size_t idsKept = 200;
    auto& player = _game.Player;
    const auto found = NoteOf(payment);
    const auto note = found ? *found
                            : PurchaseNote{.StoreProductId = payment.StoreProductId,
                                           .Contents = payment.Payload, // may have a coupon
                                           .TransactionId = payment.TransactionId};
    const auto item = ItemOf(payment, found);
    // The time of payment counts, which may be long ago.
    const auto paidAt = std::min(payment.PaidAt, _game.timeService.NowUTC());
    const auto coupon = CouponGrant::Resolve(note.Contents, *item, paidAt);
    const auto noAds = _noAds.PackageOf(*item, found.get(), payment.IsRestored);

    auto& delivered = player.DeliveredTransactionIds;
    delivered.push_back(payment.TransactionId);
    if (delivered.size() > idsKept) delivered.erase(delivered.begin());
    if (noAds) {
        _noAds.Grant(*noAds, payment.TransactionId);
        if (noAds->Gems > 0)
            _rewards.GiveReward({.Reward = {RewardType::addToGems, noAds->Gems},
                                 .IncomeType = IncomeType::Iap,
                                 .BundleId = item->BundleId});
    } else {
        player.NoAds.HasNonNoAdsPurchase = true;
    }
    if (!IsOwned(*item)) {
        auto contents = *item;
        if (!IsForThisFarm(note)) LeaveForItsFarm(contents, note, player);
        _rewards.AddGrantedIAPReward(contents, IncomeType::Iap, coupon);
    }
    IAPCompleted.Publish({item, *item->StoreProduct, payment.TransactionId, payment.PaidAt,
                          payment.IsValidated, payment.IsRestored, note.IsReported, coupon, noAds,
                          note.Placement, note.CalendarMonth});
}

// During a harvest, rewards for the farm would be lost with the season, so they wait for the next one. If the
// event of the sale is over, the main farm takes them, even while the event's farm is still shown.
bool IAPManager::IsForThisFarm(const PurchaseNote& note) const {
    if (_game.HarvestManager->HarvestEventOnGoing().Value()) return false;
    const auto* farm = _game.Player.EventStates.Find(note.Farm);
    const bool isOver = !farm || (*farm)->IsOver(_game.timeService.NowUTC());
    return isOver ? _game.IsMainLocation() : note.Farm == _game.CurrentLocation.ID();
}

void IAPManager::GiveWaitingRewards() {
    auto& notes = _game.Player.PurchaseNotes;
    std::vector<Note> due;
    std::ranges::copy_if(notes, std::back_inserter(due),
                         [this](const auto& note) { return note->WaitsForFarm && IsForThisFarm(*note); });
    if (due.empty()) return;
    Save("purchase_waited", [&] {
        for (const auto& note : due) {
            notes.Remove(note);
            if (const auto item = IapItemConverter::Deserialize(note->Contents))
                _rewards.AddIAPReward(*item, IncomeType::Iap);
        }
    });
}

// Whether the payment is for another sale than the note, such as one on another device. A payment without an
// id may match, unless it names another crop or event.
static bool NamesAnother(const StorePayment& payment, const PurchaseNote& note) {
    const auto id = SaleIdIn(payment.Payload);
    if (!id.empty()) return id != SaleIdIn(note.Contents);
    const auto chosen = ChoiceIn(payment.Payload);
    return !chosen.empty() && chosen != ChoiceIn(note.Contents);
}

// Returns the transaction's note, or else the product's newest one without a transaction.
IAPManager::Note IAPManager::NoteOf(const StorePayment& payment) const {
    Note waiting;
    for (const auto& note : _game.Player.PurchaseNotes) {
        if (note->WaitsForFarm) continue;
        const bool isWaiting = note->TransactionId.empty();
        if (!isWaiting && note->TransactionId == payment.TransactionId) return note;
        if (isWaiting && note->StoreProductId == payment.StoreProductId && !NamesAnother(payment, *note))
            waiting = note;
    }
    return waiting;
}

// Adds the transaction to the payment's note, and ends the sale if it is still in progress.
void IAPManager::KeepTransaction(const StorePayment& payment) {
    if (IsDelivered(payment.TransactionId)) return; // a note without a transaction belongs to a newer sale
    const auto note = NoteOf(payment);
    if (!note || !note->TransactionId.empty()) return;
    auto known = *note;
    known.TransactionId = payment.TransactionId;
    auto& notes = _game.Player.PurchaseNotes;
    const auto place = std::ranges::find(notes, note) - notes.begin();
    notes.Replace(static_cast<std::size_t>(place), std::make_shared<const PurchaseNote>(known));
    const auto& active = CurrentlyActiveIAP.Value();
    if (active && active->SaleId == SaleIdIn(note->Contents)) CurrentlyActiveIAP.Set(nullptr);
}

// The note says what was promised. Without one, the catalog does. Of the store's payload, which may have been
// changed, this only takes the crop or event that the player chose, and the gems of No Ads.
std::shared_ptr<const IAPItem> IAPManager::ItemOf(const StorePayment& payment, const Note& note) const {
    const auto noted = IapItemConverter::Deserialize(note ? note->Contents : payment.Payload);
    const auto sold = note && noted ? Find(noted->BundleId) : nullptr;
    const auto row = sold ? sold : ResolveBySku(payment.StoreProductId);
    if (!row) return note ? noted : nullptr;
    if (!noted) return row;
    const auto item = std::make_shared<IAPItem>(*row);
    if (note) {
        item->BundleId = noted->BundleId;
        item->Reward = noted->Reward;
        item->ExtraRewards = noted->ExtraRewards;
        return item;
    }
    if (IsChosen(row->Reward) && noted->Reward.PlotName) item->Reward.PlotName = noted->Reward.PlotName;
    if (noted->NoAdsGems)
        item->NoAdsGems = std::clamp(*noted->NoAdsGems, 0, row->FixedPrice * MostGemsPerCent);
    return item;
}

} // namespace Quorvel::Tillwick
