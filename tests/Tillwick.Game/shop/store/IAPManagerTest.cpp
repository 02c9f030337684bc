#include "Tillwick.Game/shop/store/IAPManager.h"

#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cloud/sync/TestSync.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/save/NoSaves.h"
#include "Tillwick.Game/shop/store/IapItemConverter.h"
#include "Tillwick.Game/shop/store/PurchaseNote.h"
#include "Tillwick.Game/shop/store/TestStore.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

namespace {

struct WatchedSaves : NoSaves {
    void Save(BaseData&, const std::string&) override {}
    bool SaveAsOne(BaseData& data, const std::string& reason, const std::function<void()>& change) override {
        const bool isSaved = saveLoad->SaveAsOne(data, reason, change);
        whenSaved();
        return isSaved;
    }
    bool RenewBackup() override { return saveLoad->RenewBackup(); }

    ISaveLoad* saveLoad = nullptr;
    std::function<void()> whenSaved = [] {};
};

} // namespace

class IAPManagerTest : public FarmTest {
protected:
    IAPManagerTest() {
        tables.Ship("iap",
                    "Id\tStore\tKind\tName\tReward\t1\t2\t3\t4\tSale\tOld\tPrice\tCents\tSegments\n"
                    "gems\tgems.store\tconsumable\tGems\taddToGemsX100\tnoneX1\tnoneX1\tnoneX1\tnoneX1"
                    "\tTRUE\t\t1.5\t150\t Low ;;High\n"
                    "crop\tcrop\tconsumable\tCrop\tlevelsToCropX1\taddToGemsX5\tnoneX1\t"
                    "completeEventGoalsX1\taddToShoeboxesX2\tfalse\t\t2\n"
                    "pet\tpet\tdurable\tPet\tmultiplyOfflineCoinsX2\taddToGemsX7\tnoneX1\tnoneX1\t"
                    "noneX1\t\t\t3\n"
                    "com.quorvel.brusk.noads.some\tsome\tconsumable\tSome "
                    "days\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\t\t\t3\n"
                    "com.quorvel.brusk.noads.all\tall\tdurable\tAll "
                    "days\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\t\t\t9\t900\n"
                    "hours\thours\tconsumable\tHours\taddToCoinsX30\taddToGemsX1\tnoneX1\tnoneX1\tnoneX1"
                    "\t\t\t3\n"
                    "early\tearly\tconsumable\tAll\tcompleteEventGoalsX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1"
                    "\t\t\t5\n"
                    "missed\tmissed\tconsumable\tOthers\tcompleteEventGoalsX1\tnoneX1\tnoneX1\tnoneX1"
                    "\tnoneX1\t\t\t3\n"
                    "pieces\tpieces\tconsumable\tPieces\trandomGachaPiecesX3\tnoneX1\tnoneX1\tnoneX1"
                    "\tnoneX1\t\t\t2\n"
                    "com.quorvel.brusk.iap1\tpack\tconsumable\tPack\taddToGemsX100\tnoneX1\tnoneX1\tnoneX1"
                    "\tnoneX1\t\t\t1\n");
        StartStore();
    }

    void StartStore() {
        saves.saveLoad = &farm.saves->saveLoad;
        sync.uploaded.Set("");
        uploads = saves.saveLoad->SavedSnapshots().Subscribe([this](const ProgressSnapshot& saved) {
            if (hasServer) sync.uploaded.Set(saved.Json);
        });
        const auto services = farm.engine.scenes.SceneContainer();
        noAds = services->Create<NoAdsEntitlement>(loadPolicy);
        noAds->Initialize();
        iap = services->Create<IAPManager, IStore, IPurchaseErrorUiPresenter, ISaveLoad, ISyncManager>(
            store, errors, saves, sync, *noAds);
        iap->Initialize();
        Game().IsSceneStarted.Set(true);
        farm.Frame(2);
    }
    void Restart(const std::string& location = MainArguments::DEFAULT_ID) {
        farm.Restart(location);
        StartStore();
    }
    static std::shared_ptr<const IAPItem> Item(const char* id) { return *IAPManager::Items.Find(id); }
    // The product for this crop or event.
    static IAPItem ItemFor(const char* id, const std::string& choice) {
        auto item = *Item(id);
        item.Reward.PlotName = choice;
        return item;
    }
    // Reports a payment from another device. Returns whether it was delivered.
    bool IsDelivered(const IAPItem& item) {
        const auto text = IapItemConverter::Serialize(item);
        store.payments = {{item.StoreProductId, text, text}};
        store.ResendPayments();
        return store.payments.empty();
    }
    double Gems() const { return Player().Gems.Value().ToDouble(); }
    CardLevel Carrots() const { return Player().CardDatas[0]->CardLevels.Value(); }

    TestStore store;
    TestErrors errors;
    TestSync sync;
    bool hasServer = true; // whether saves are uploaded at once
    WatchedSaves saves;
    Kiln::Subscription uploads;
    RewardedLoadPolicy loadPolicy;
    std::shared_ptr<NoAdsEntitlement> noAds;
    std::shared_ptr<IAPManager> iap;
};

TEST_F(IAPManagerTest, TheCatalogHoldsTheTablesRows) {
    const auto gems = Item("gems");
    EXPECT_THAT(gems->AvailableSegments, testing::ElementsAre("High", "Low"));
    EXPECT_TRUE(gems->OnSale);
    EXPECT_EQ(gems->FixedPrice, 150);
    EXPECT_EQ(Item("crop")->FixedPrice, 0);
    EXPECT_EQ(gems->asDictionary().at("Title"), "gems.store");
    EXPECT_EQ(IAPManager::ResolveBySku("gems.store"), gems);
    EXPECT_EQ(IAPManager::ResolveBySku(""), nullptr);
    EXPECT_EQ(iap->GetNewPetOffer(), nullptr); // the table lacks the first kind of pet
}

TEST_F(IAPManagerTest, APurchaseIsDeliveredOnceWheneverTheGameIsKilled) {
    const std::string file = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE;
    struct Moment {
        std::string save;
        std::vector<StorePayment> payments;
        bool isPaid;
    };
    std::vector<Moment> moments; // after each write, and at each call of the store
    bool isPaid = false;
    const auto remember = [&] { moments.push_back({Kiln::ReadFile(file), store.payments, isPaid}); };
    Save();
    store.whenCalled = saves.whenSaved = remember;
    {
        const auto listener = iap->IAPCompleted.Subscribe(
            [&](const auto&) { farm.saves->saveLoad.Save(Player(), "half a purchase"); });
        iap->BuyIAP(ItemFor("crop", "Carrots"), "store");
        isPaid = true;
        store.Pay();
        remember();
    }
    store.whenCalled = saves.whenSaved = [] {};
    ASSERT_GE(moments.size(), 7U);
    for (std::size_t i = 0; i < moments.size(); ++i) {
        Kiln::WriteFileWhole(file, moments[i].save);
        store.payments = moments[i].payments;
        for (int start = 0; start < 2; ++start) {
            Restart();
            EXPECT_EQ(Gems(), moments[i].isPaid ? 5 : 0) << "moment " << i << ", start " << start;
            EXPECT_EQ(Carrots(), moments[i].isPaid ? CardLevel::Bronze : CardLevel::Locked) << i;
            EXPECT_EQ(Player().UnopenedNormalGachaBoxes.Value(), moments[i].isPaid ? 7 : 5) << i;
            EXPECT_EQ(Player().NoAds.HasNonNoAdsPurchase, moments[i].isPaid) << i; // no more interstitials
            EXPECT_TRUE(store.payments.empty());
            EXPECT_EQ(Player().PurchaseNotes.Empty(), moments[i].isPaid) << i;
        }
    }
}

TEST_F(IAPManagerTest, NothingIsSoldAgainWhileItsPaymentIsPending) {
    std::vector<int> months;
    const auto completed =
        iap->IAPCompleted.Subscribe([&](const auto& purchase) { months.push_back(purchase.CalendarMonth); });
    iap->BuyIAP(*Item("gems"), "store", {.CalendarMonth = 7});
    EXPECT_EQ(iap->CurrentlyActiveIAP.Value()->BundleId, "gems");
    iap->BuyIAP(*Item("crop"), "store");
    EXPECT_EQ(store.count, 1);

    store.Pending.Publish(store.asked);
    EXPECT_FALSE(iap->PurchaseInProgress.Value());
    iap->BuyIAP(*Item("gems"), "store", {.CalendarMonth = 8});
    EXPECT_EQ(store.count, 1);
    EXPECT_THAT(errors.shown, testing::ElementsAre("gems.store", "gems.store"));

    store.Pay();
    EXPECT_EQ(Gems(), 100);
    const auto toldAgain = store.asked;
    iap->BuyIAP(*Item("gems"), "store", {.CalendarMonth = 9});
    store.Paid.Publish(toldAgain);
    EXPECT_TRUE(iap->PurchaseInProgress.Value());
    store.Pay();
    EXPECT_EQ(Gems(), 200);
    EXPECT_THAT(months, testing::ElementsAre(7, 9));
    EXPECT_TRUE(iap->PendingProducts.Empty());
    EXPECT_TRUE(Player().PurchaseNotes.Empty());
}

TEST_F(IAPManagerTest, AFailedPaymentBringsNothingAndCanBeRepeated) {
    for (const auto status : {PurchaseStatus::Cancelled, PurchaseStatus::Declined}) {
        iap->BuyIAP(*Item("gems"), "store");
        store.Failed.Publish({"gems.store", status, ""});
        EXPECT_FALSE(iap->PurchaseInProgress.Value());
        EXPECT_TRUE(Player().PurchaseNotes.Empty());
    }
    iap->BuyIAP(*Item("gems"), "store");
    store.Pending.Publish(store.asked);
    store.Failed.Publish({"gems.store", PurchaseStatus::Declined, "", store.asked.TransactionId});
    iap->BuyIAP(*Item("gems"), "store");
    EXPECT_EQ(store.count, 4);
    EXPECT_EQ(Gems(), 0);
    EXPECT_THAT(errors.shown, testing::ElementsAre("failed", "gems.store", "failed"));
}

// The store may refund or decline a payment of another device while the player buys the same product here.
TEST_F(IAPManagerTest, ASaleKeepsItsPurchaseNoteWhenAnotherPaymentEnds) {
    auto own = *Item("gems"); // this offer has its own amount
    own.Reward.Amount = 1001;
    const std::function<void()> ends[] = {
        [this] { store.Refunded.Publish({"gems.store", "of another device"}); },
        [this] { store.Failed.Publish({"gems.store", PurchaseStatus::Declined, "", "of another device"}); }};
    for (const auto& end : ends) {
        Player().Gems.Set(0);
        iap->BuyIAP(own, "store");
        end();
        EXPECT_TRUE(iap->PurchaseInProgress.Value());
        store.Pay();
        EXPECT_DOUBLE_EQ(Gems(), 1001);
    }
}

// Otherwise a player who cancels would keep this sale's gems for the price of the other one.
TEST_F(IAPManagerTest, AnotherDevicesPaymentForTheSameProductEndsNoSale) {
    auto own = *Item("gems"); // this offer has its own amount
    own.Reward.Amount = 1001;
    iap->BuyIAP(*Item("gems"), "store");
    const auto other = store.asked; // will be paid as if on another device
    const auto othersNote = Player().PurchaseNotes[0];
    store.Failed.Publish({"gems.store", PurchaseStatus::Cancelled, ""});
    Player().PurchaseNotes.Add(othersNote); // as from a sync
    iap->BuyIAP(own, "store");
    store.Pending.Publish(other);
    store.Paid.Publish(other);
    EXPECT_TRUE(errors.shown.empty());
    EXPECT_TRUE(iap->PurchaseInProgress.Value());
    EXPECT_EQ(Gems(), 100);
    store.Pay();
    EXPECT_FALSE(iap->PurchaseInProgress.Value());
    EXPECT_DOUBLE_EQ(Gems(), 1101);
}

// A farm from the server may already contain another device's payment, which the store reports here, too.
TEST_F(IAPManagerTest, ASaleKeepsItsPurchaseNoteWhenADeliveredPaymentComesAgain) {
    auto own = *Item("gems"); // this offer has its own amount
    own.Reward.Amount = 1001;
    Player().DeliveredTransactionIds = {"of another device"};
    iap->BuyIAP(own, "store");
    sync.state.Set(SyncState::Conflict);
    store.payments = {{"gems.store", "of another device"}};
    store.ResendPayments();
    store.Pay();
    sync.state.Set(SyncState::Idle);
    EXPECT_DOUBLE_EQ(Gems(), 1001);
    EXPECT_TRUE(store.payments.empty());
}

TEST_F(IAPManagerTest, ARefundedProductCanBeBoughtAgain) {
    const auto refundAndBuyAgain = [this](double gemsKept) {
        store.payments.clear();
        store.Refunded.Publish(store.asked);
        EXPECT_EQ(Gems(), gemsKept);
        EXPECT_TRUE(Player().PurchaseNotes.Empty());
        iap->BuyIAP(*Item("gems"), "store");
    };
    iap->BuyIAP(*Item("gems"), "store");
    store.Pending.Publish(store.asked);
    refundAndBuyAgain(0);
    farm.saves->saveLoad.SetSuppressPlayerWrites(true); // postpones the delivery
    store.Pay();
    farm.saves->saveLoad.SetSuppressPlayerWrites(false);
    refundAndBuyAgain(0);
    hasServer = false; // the payment isn't acknowledged yet
    store.Pay();
    refundAndBuyAgain(100);
    EXPECT_EQ(store.count, 4);
}

TEST_F(IAPManagerTest, NothingIsSoldOrDeliveredUnlessItCanBeSaved) {
    iap->BuyIAP(*Item("gems"), "store");
    farm.saves->saveLoad.SetSuppressPlayerWrites(true);
    store.Pay();
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(store.payments.size(), 1U);
    farm.saves->saveLoad.SetSuppressPlayerWrites(false);
    farm.Play(31, 0.5);
    EXPECT_EQ(Gems(), 100);
    EXPECT_TRUE(store.payments.empty());

    farm.saves->saveLoad.SetSuppressPlayerWrites(true);
    iap->BuyIAP(*Item("gems"), "store");
    EXPECT_EQ(store.count, 1) << "the store asked for money again";
}

// If delivered now, the purchase would be lost with this farm. The next farm may be replaced, too.
TEST_F(IAPManagerTest, APaymentWaitsWhileAnotherFarmMayReplaceThisOne) {
    sync.state.Set(SyncState::Conflict);
    auto& menu = farm.Get<UIState>().MenuOpen;
    menu.Set(Menu::FarmImprovementsFullscreen);
    const auto& overlays = Game().UI->Overlay("payDayImminentPopup").Parent()->Children();
    for (const auto& overlay : overlays)
        overlay->SetActive(true);
    iap->BuyIAP(*Item("gems"), "store");
    store.Pay();
    // Otherwise the player couldn't be asked which farm to keep.
    EXPECT_FALSE(iap->PurchaseInProgress.Value());
    EXPECT_EQ(menu.Value(), Menu::None);
    for (const auto& overlay : overlays)
        EXPECT_EQ(overlay->IsSetActive(), overlay->Name() == "payDayImminentPopup")
            << "only popups that sell are closed";
    EXPECT_TRUE(errors.shown.empty()); // the payment has gone through
    Restart();
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(store.payments.size(), 1U);
    sync.state.Set(SyncState::Idle);
    EXPECT_EQ(Gems(), 100);
    EXPECT_TRUE(store.payments.empty());
}

// Otherwise a player would lose a purchase made just before the server sends another farm.
TEST_F(IAPManagerTest, TheStoreKeepsAPaymentUntilTheServerHasIt) {
    hasServer = false;
    std::vector<std::string> texts;
    saves.whenSaved = [&] { texts.push_back(saves.saveLoad->SavedSnapshots().Value().Json); };
    iap->BuyIAP(*Item("gems"), "store");
    store.Pay();
    saves.whenSaved = [] {};
    EXPECT_EQ(Gems(), 100);
    EXPECT_FALSE(iap->PurchaseInProgress.Value());
    EXPECT_TRUE(iap->PendingProducts.Empty());
    EXPECT_EQ(sync.requests, 1);
    farm.Play(61, 0.5);
    EXPECT_EQ(sync.requests, 3);
    ASSERT_EQ(texts.size(), 3U); // the first two have only the purchase note, not the gems
    for (const auto& text : texts) {
        EXPECT_EQ(store.payments.size(), 1U);
        sync.uploaded.Set(text);
    }
    EXPECT_TRUE(store.payments.empty());
    EXPECT_TRUE(Player().PurchaseNotes.Empty());
    EXPECT_EQ(Gems(), 100);
}

// The store refunds unacknowledged payments after some days. If there were another farm, the server would
// send it within minutes.
TEST_F(IAPManagerTest, ADayOldPaymentIsAcknowledgedAfterFiveMinutesWithoutConflict) {
    hasServer = false;
    iap->BuyIAP(*Item("gems"), "store");
    store.asked.PaidAt = Game().timeService.NowUTC();
    store.Pay();
    const auto isKeptFor = [this](double minutes) {
        farm.Play(minutes * 60, 0.5);
        return !store.payments.empty();
    };
    EXPECT_TRUE(isKeptFor(10));
    farm.Leave(24 * 60 * 60 - 11 * 60);
    EXPECT_TRUE(isKeptFor(
        5.5)); // the payment is a day old after one minute, so only 4.5 of the five minutes have passed
    farm.Leave(60);
    EXPECT_TRUE(isKeptFor(4.5));
    sync.state.Set(SyncState::Conflict);
    EXPECT_TRUE(isKeptFor(10));
    sync.state.Set(SyncState::Idle);
    Kiln::ApplicationFacts::Current().isNetworkReachable = [] { return false; };
    EXPECT_TRUE(isKeptFor(10));
    Kiln::ApplicationFacts::Current().isNetworkReachable = [] { return true; };
    EXPECT_TRUE(isKeptFor(4.5));
    EXPECT_FALSE(isKeptFor(1));
    iap->BuyIAP(*Item("gems"), "store"); // the store reports the payment two days late
    store.asked.PaidAt = Game().timeService.NowUTC() - Kiln::TimeSpan::FromDays(2);
    store.Pay();
    EXPECT_TRUE(isKeptFor(4.5));
    EXPECT_FALSE(isKeptFor(1));
}

// The server's farm, whose save lacks the sale, replaces this one.
TEST_F(IAPManagerTest, AFarmFromTheServerGetsEachPurchaseExactlyOnce) {
    hasServer = false;
    auto other = saves.saveLoad->BaseDataToJSON(Player());
    auto card = *Item("gems");
    card.Reward.Amount = 900; // this offer has its own amount
    for (int i = 0; i < 2; ++i) {
        iap->BuyIAP(card, "store");
        store.Pay();
    }
    for (int i = 0; i < 2; ++i) {
        iap->BuyIAP(*Item("com.quorvel.brusk.noads.some"), "Hud",
                    {.NoAds = NoAdsPackage{.Days = 14, .Gems = 30}});
        store.Pay();
    }
    const auto end = Player().NoAds.Last().EndUtc;
    sync.state.Set(SyncState::Conflict);
    Restart(); // before the choice of a farm
    Player().NoAds.AddTo(other);
    for (const auto& note : Player().PurchaseNotes)
        note->AddTo(other);
    saves.saveLoad->SaveRawJson(other.PrintSave(), "test");
    saves.saveLoad->SetSuppressPlayerWrites(true);
    sync.state.Set(SyncState::Idle);
    Restart();
    EXPECT_DOUBLE_EQ(Gems(), 1860);
    EXPECT_EQ(Player().NoAds.Last().EndUtc, end);
}

TEST_F(IAPManagerTest, ADamagedSaveLosesNoPurchase) {
    iap->BuyIAP(*Item("gems"), "store");
    store.Pay();
    Kiln::WriteFileWhole(SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE, "damaged");
    Restart();
    EXPECT_EQ(Gems(), 100);
    log.expectsErrors = true;
}

// The payment may arrive while another farm is shown. After the event, the main farm gets the coins.
TEST_F(IAPManagerTest, CoinsGoToTheFarmOnWhichTheyWereBought) {
    const std::string main = MainArguments::DEFAULT_ID;
    const std::string island = Island();
    const auto coinsAt = [this](const std::string& location) {
        Restart(location);
        return Coins();
    };
    const auto buy = [&](const std::string& here, const std::string& there) {
        Restart(here);
        iap->BuyIAP(*Item("hours"), "store");
        Restart(there);
        store.Pay();
        EXPECT_TRUE(store.payments.empty());
        store.Paid.Publish(store.asked); // the store may report a payment twice
    };
    buy(main, island);
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(Gems(), 1);
    EXPECT_EQ(coinsAt(main), 30);
    EXPECT_EQ(coinsAt(main), 30);

    buy(island, main);
    EXPECT_EQ(Coins(), 30);
    EXPECT_EQ(coinsAt(island), 30);
    const auto setClaimed = [&](bool isClaimed) {
        (*Player().EventStates.Find(island))->RewardsClaimed.Set(isClaimed);
        saves.saveLoad->Save(Player(), "test");
    };
    buy(island, main);
    EXPECT_EQ(Coins(), 30);
    setClaimed(true); // ends the event for this player
    EXPECT_EQ(coinsAt(main), 60);
    setClaimed(false);
    buy(island, main);
    EXPECT_EQ(Coins(), 60);
    farm.time.Advance(30 * 86400.0); // the event is over
    EXPECT_EQ(coinsAt(main), 90);
    EXPECT_EQ(Gems(), 4);
    EXPECT_TRUE(Player().PurchaseNotes.Empty());
}

TEST_F(IAPManagerTest, CoinsDoNotArriveOnAFarmThatIsAboutToEnd) {
    const std::string main = MainArguments::DEFAULT_ID;
    const std::pair<std::string, std::function<void()>> endings[] = {
        {main, [this] { farm.harvestGoesOn.Set(true); }},
        {Island(), [this] {
             Game().CurrentLocation.HasParticipated.Set(true);
             Game().CurrentLocation.RewardsClaimed.Set(true);
         }}};
    int coins = 0;
    for (const auto& [location, end] : endings) {
        Restart(location);
        const double before = Coins();
        iap->BuyIAP(*Item("hours"), "store");
        end();
        store.Pay();
        EXPECT_EQ(Coins(), before);
        farm.harvestGoesOn.Set(false);
        Restart(main);
        EXPECT_EQ(Coins(), coins += 30);
    }
    EXPECT_EQ(Gems(), 2);
}

TEST_F(IAPManagerTest, ThePurchaseNoteDecidesWhatIsDelivered) {
    const auto edited = [this](const IAPItem& item) {
        iap->BuyIAP(item, "store");
        const std::string amount = "100";
        if (const auto place = store.asked.Payload.find(amount); place != std::string::npos)
            store.asked.Payload.replace(place, amount.size(), "999999");
        store.Pay();
        return Gems();
    };
    EXPECT_EQ(edited(*Item("gems")), 100);
    auto own = *Item("gems"); // this offer has its own amount
    own.Reward.Amount = 1001;
    EXPECT_DOUBLE_EQ(edited(own), 1101);
    // Without a purchase note, the catalog says what was sold.
    store.payments = {
        {"gems.store", "old", R"({"BundleId":"gems","Reward":{"Type":"addToGems","Amount":"7"}})"}};
    store.ResendPayments();
    EXPECT_DOUBLE_EQ(Gems(), 1201);
}

// The calendar has none of these events any more.
TEST_F(IAPManagerTest, PaymentsForUnknownCropsAndEventsWait) {
    log.expectsErrors = true;
    EXPECT_TRUE(IsDelivered(ItemFor("crop", "Carrots")));
    EXPECT_FALSE(IsDelivered(ItemFor("crop", "Moon")));
    EXPECT_FALSE(IsDelivered(ItemFor("crop", "")));
    EXPECT_FALSE(IsDelivered(ItemFor("pieces", "Moon")));
    EXPECT_TRUE(IsDelivered(*Item("pieces"))) << "pieces for random crops";
    EXPECT_TRUE(IsDelivered(ItemFor("early", "2029-02-20|Island")));
    EXPECT_FALSE(IsDelivered(ItemFor("early", "2029-02-20|Moon")));
    tables.Ship("events/Mars/goals", "Goal\tName\tReward\tType\nprestigeX1\tHarvest\taddToGemsX5\tNORMALL\n");
    EXPECT_FALSE(IsDelivered(ItemFor("early", "2029-02-20|Mars"))) << "its table is damaged";
    // Events without a goal table of their own use this one.
    tables.Ship("goals", "Goal\tName\tReward\tType\nprestigeX1\tHarvest\taddToGemsX5\tNORMAL\n");
    EXPECT_TRUE(IsDelivered(ItemFor("early", "2029-02-20|Moon")));
    for (const char* noEvent :
         {"", "Moon", "2029-02-20|", "2029-02-20|main", "2029-02-20|..", "2029-02-20|../Island"})
        EXPECT_FALSE(IsDelivered(ItemFor("early", noEvent))) << noEvent;
    // Its farm can't be read, and would be saved again without the goals.
    Player().UnreadEventStates.Set("2029-02-13|Island", {});
    EXPECT_FALSE(IsDelivered(ItemFor("early", "2029-02-13|Island")));
}

// The game was killed while the store asked for money, so the purchase note stays.
TEST_F(IAPManagerTest, AnAbandonedSaleTakesNoPaymentForAnotherCrop) {
    log.expectsErrors = true;
    const std::pair<std::string, const char*> texts[] = {
        {IapItemConverter::Serialize(ItemFor("crop", "Cows")), "Cows"},
        {IapItemConverter::Serialize(ItemFor("crop", "Carrots")), "Carrots"},
        {IapItemConverter::Serialize(*Item("crop")), "Carrots"},
        {R"({"BundleId": "crop", "Rew)", "Carrots"},
        {"", "Carrots"}};
    for (const auto& [text, crop] : texts) {
        iap->BuyIAP(ItemFor("crop", "Carrots"), "store");
        Restart();
        std::string given;
        const auto completed = iap->IAPCompleted.Subscribe(
            [&](const auto& purchase) { given = purchase.Item->Reward.PlotName.value_or(""); });
        store.payments = {{"crop", "of another device " + text, text}};
        store.ResendPayments();
        EXPECT_EQ(given, crop) << text;
        EXPECT_TRUE(store.payments.empty());
    }
    EXPECT_EQ(Player().PurchaseNotes.Count().Value(), 1U) << "only the first sale's note is left";
}

TEST_F(IAPManagerTest, TwoProductsCannotSellTheSameEventGoals) {
    for (const auto& [pending, other] : {std::pair("early", "missed"), std::pair("missed", "early")}) {
        Restart(); // as on another device, without the note
        store.count = 0;
        errors.shown.clear();
        store.Pending.Publish({pending, "T", IapItemConverter::Serialize(ItemFor(pending, Island()))});
        iap->BuyIAP(ItemFor(other, Island()), "event");
        EXPECT_EQ(store.count, 0);
        EXPECT_EQ(errors.shown, std::vector<std::string>{pending});
        iap->BuyIAP(ItemFor(other, "2029-02-20|Island"), "event");
        EXPECT_EQ(store.count, 1);
    }
}

// The purchase note is missing on another device, or if the save was lost.
TEST_F(IAPManagerTest, ACouponCountsForAPurchaseDeliveredLater) {
    const auto& pack = *Item("com.quorvel.brusk.iap1"); // not every product takes coupons
    for (const bool hasNote : {true, false}) {
        const auto now = Game().timeService.NowTicks();
        const CouponGrant coupon{"spring", "more", pack.BundleId, 25, 100, 125, now, now + Kiln::ticksPerDay};
        iap->BuyIAP(pack, "store", {.Coupon = coupon});
        store.asked.PaidAt = Game().timeService.NowUTC();
        if (!hasNote) Player().PurchaseNotes.Clear();
        Player().Gems.Set(0);
        Save();
        farm.time.Advance(30 * 86400.0); // the game isn't opened meanwhile
        Restart();
        store.Pay();
        EXPECT_EQ(Gems(), 125) << hasNote;
    }
}

// On another device, both the purchase note and the offer may be missing.
TEST_F(IAPManagerTest, NoAdsBringsItsGemsOnEveryDevice) {
    const auto& all = *Item("com.quorvel.brusk.noads.all"); // for 900 cents
    struct Case {
        int sold;
        bool isRestored;
        int given;
    };
    for (const auto& [sold, isRestored, given] :
         {Case{500, false, 500}, {500, true, 0}, {9999, false, 1800}}) {
        iap->BuyIAP(all, "Hud", {.NoAds = NoAdsPackage{.Slot = NoAdsSlot::Lifetime, .Gems = sold}});
        store.asked.IsRestored = isRestored;
        Player().PurchaseNotes.Clear();
        Save();
        Restart();
        store.Pay();
        EXPECT_EQ(Gems(), given) << sold;
        EXPECT_EQ(noAds->Status().Value(), "lifetime");
        Player().Gems.Set(0);
        Player().OwnedDurableBundleIDs.clear();
        Player().NoAds = {};
        store.payments.clear();
    }
}

TEST_F(IAPManagerTest, ALatePaymentBringsAsManyCoinsAndSeedsAsWereShown) {
    auto doubled = *Item("gems");
    doubled.Reward = {RewardType::multiplyCoins, 2};
    doubled.ExtraRewards = {{RewardType::multiplySeeds, 3}};
    auto& location = Game().CurrentLocation;
    const BigDouble coins = 5e12, seeds = 1e9;
    location.Money.Set(coins);
    location.PrestigePoints.Set(seeds);
    iap->BuyIAP(doubled, "store");
    location.Money.Set(0);
    location.PrestigePoints.Set(0);
    Save();
    Restart();
    store.Pay();
    EXPECT_EQ(Game().CurrentLocation.Money.Value(), coins);
    EXPECT_EQ(Game().CurrentLocation.PrestigePoints.Value(), seeds * 2);
}

TEST_F(IAPManagerTest, DurableProductsAreSoldOnce) {
    iap->BuyIAP(*Item("pet"), "store");
    store.Pay();
    iap->BuyIAP(*Item("pet"), "store");
    EXPECT_EQ(store.count, 1);
    auto again = store.asked;
    again.TransactionId = "another";
    store.Paid.Publish(again);
    EXPECT_EQ(Gems(), 7);
    EXPECT_EQ(Player().OwnedDurableBundleIDs, std::vector<std::string>{"pet"});
    EXPECT_EQ(Player().DurableOfflineCoinMultiplier.Value(), 2);
}

TEST_F(IAPManagerTest, RestoringOwnedProductsDoesNotWriteTheSave) {
    iap->BuyIAP(*Item("pet"), "store");
    store.Pay();
    Restart();
    int writes = 0;
    saves.whenSaved = store.whenCalled = [&] { ++writes; };
    auto restored = store.asked;
    restored.IsRestored = true;
    store.Paid.Publish(restored);
    restored.TransactionId = "of another device";
    store.Paid.Publish(restored);
    EXPECT_EQ(writes, 0);
}

TEST_F(IAPManagerTest, DaysWithoutAdsAddUpAndEndOnTime) {
    const auto hours = [this](double count) {
        farm.Leave(count * 60 * 60);
        farm.Play(1.5, 0.1);
        return noAds->IsActive().Value();
    };
    log.expectsErrors = true;
    const auto& some = *Item("com.quorvel.brusk.noads.some");
    // A lost save takes the purchase note with it. The payment waits until an offer says what it is worth.
    store.payments = {{some.StoreProductId, "old"}};
    store.ResendPayments();
    EXPECT_EQ(store.payments.size(), 1U);
    Player().NoAds.LastKnown["some"] = {.Slot = NoAdsSlot::Package2, .Days = 1, .Gems = 5};
    store.ResendPayments();
    EXPECT_TRUE(store.payments.empty());

    iap->BuyIAP(some, "Hud", {.NoAds = NoAdsPackage{.Days = 2, .Gems = 30}});
    Restart();
    store.Pay();
    EXPECT_EQ(Gems(), 35);
    EXPECT_TRUE(loadPolicy.Allowed.Value());
    EXPECT_EQ(noAds->Status().Value(), "package2") << "package2 covers the first day";
    std::vector<int> ended;
    const auto listening =
        noAds->Expired.Subscribe([&](const NoAdsGrant& grant) { ended.push_back(grant.Package.Days); });
    EXPECT_TRUE(hours(3 * 24 - 1));
    EXPECT_THAT(ended, testing::ElementsAre(1));
    EXPECT_EQ(noAds->Status().Value(), "package1");
    EXPECT_FALSE(hours(2));
    EXPECT_EQ(noAds->Status().Value(), "none");
    EXPECT_FALSE(hours(1));
    EXPECT_THAT(ended, testing::ElementsAre(1, 2));
    Player().NoAds.Grants.back().EndUtc += Kiln::ticksPerDay; // as when the clock was wrong
    EXPECT_TRUE(hours(1));
}

TEST_F(IAPManagerTest, RestoringLifetimeWithoutAdsGivesNoGemsAgain) {
    const auto& all = *Item("com.quorvel.brusk.noads.all");
    noAds->Grant({.Days = 14}, "early");
    store.payments = {{all.StoreProductId, "old", "", true}};
    Player().NoAds.LastKnown["all"] = {.Slot = NoAdsSlot::Lifetime, .Gems = 500};
    store.ResendPayments();
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(noAds->Status().Value(), "lifetime");
    noAds->Grant({.Days = 14}, "late"); // an older payment
    EXPECT_FALSE(loadPolicy.Allowed.Value());
    farm.Leave(1e9);
    Restart();
    EXPECT_TRUE(noAds->IsActive().Value());
    iap->BuyIAP(all, "Hud");
    EXPECT_EQ(store.count, 0);
    Player().NoAds = {}; // saved by an older version
    Save();
    Restart();
    EXPECT_TRUE(noAds->IsActive().Value());
}

} // namespace Quorvel::Tillwick
