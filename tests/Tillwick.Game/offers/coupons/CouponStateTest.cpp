#include "Tillwick.Game/offers/coupons/CouponState.h"

#include "Tillwick.Game/offers/OfferTest.h"
#include "Tillwick.Game/offers/coupons/CouponOfferMachineDriver.h"
#include "Tillwick.Game/offers/coupons/CouponProgressCodec.h"
#include "Tillwick.Game/offers/coupons/CouponWriteGuard.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"
#include "Tillwick.Game/offers/coupons/campaigns/KestrunCouponCampaigns.h"
#include "Tillwick.Game/offers/coupons/window/CouponCountdownFormat.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/texts/KeysAsTexts.h"

namespace Quorvel::Tillwick {

// Campaigns with coupons that add 25 % to packs of gems.
class CouponStateTest : public OfferTest {
protected:
    CouponStateTest() : OfferTest(std::make_unique<CouponProgressCodec>()) {
        Publish({"a", "b"});
        Begin();
    }
    ~CouponStateTest() override {
        driver->Dispose();
        state->Dispose();
    }

    void Begin() {
        state.emplace(Player(), *store, campaigns, guard, Game().timeService, configs, farm.saves->saveLoad,
                      texts);
        state->Initialize();
        driver.emplace(*state, Game().timeService, configs, campaigns);
        driver->Initialize();
        farm.Play(1.1);
    }
    void Publish(const std::vector<std::string>& ids) {
        auto package = std::make_shared<std::vector<Kestrun::EventData>>();
        for (const auto& id : ids)
            package->push_back({.CampaignId = id});
        configs.applied.Set(package);
    }
    Campaign::Pointer MakeCoupon(const std::string& id, double hours = 1) const {
        const auto content = std::make_shared<CouponOfferConfig>();
        content->OfferId = "more";
        content->BonusPercent = 25;
        return Make(id, content, hours);
    }
    std::int64_t GemsOfPack() const {
        return CouponGrant::MainRewardGems(pack, state->CreateGrantIfEligible(pack));
    }

    const IAPItem pack{.BundleId = "com.quorvel.brusk.iap1", .Reward = {RewardType::addToGems, 100, {}}};
    const KeysAsTexts texts;
    const KestrunCouponCampaigns campaigns{configs, configs};
    const CouponWriteGuard guard{Game(), farm.saves->saveLoad};
    std::optional<CouponState> state;
    std::optional<CouponOfferMachineDriver> driver;
};

TEST_F(CouponStateTest, ACouponWorksFromItsClaimToItsEnd) {
    using enum CouponOfferStateType;
    const auto& machine = driver->Machine;
    EXPECT_EQ(machine.CurrentState(), NoInstance);
    ASSERT_TRUE(state->Create(*MakeCoupon("a"), "whale"));
    EXPECT_FALSE(state->Create(*MakeCoupon("b"), ""));
    EXPECT_EQ(machine.CurrentState(), Created);
    EXPECT_EQ(GemsOfPack(), 100);
    EXPECT_TRUE(state->Claim());
    EXPECT_FALSE(state->Claim());
    EXPECT_EQ(machine.CurrentState(), Claimed);
    EXPECT_EQ(GemsOfPack(), 125);
    EXPECT_FALSE(state->RetireExpired());

    farm.Play(3600, 1);
    EXPECT_EQ(GemsOfPack(), 100);
    EXPECT_EQ(machine.CurrentState(), Expired);
    configs.isTimeSynced.Set(false);
    EXPECT_FALSE(state->RetireExpired()) << "the device's clock may be wrong";
    configs.isTimeSynced.Set(true);
    EXPECT_TRUE(state->RetireExpired());
    farm.Play(1.1);
    EXPECT_EQ(machine.CurrentState(), NoInstance);
    EXPECT_FALSE(state->Create(*MakeCoupon("a", 5), ""));
    EXPECT_TRUE(state->Create(*MakeCoupon("b"), ""));
}

TEST_F(CouponStateTest, ACouponEndsWhenItsCampaignIsWithdrawn) {
    ASSERT_TRUE(state->Create(*MakeCoupon("a"), ""));
    configs.applied.Set(nullptr); // as after a start without a network
    farm.Play(1.1);
    EXPECT_TRUE(state->Current());
    Player().CloudSyncConflict.Set(true);
    Publish({"b"});
    farm.Play(1.1);
    EXPECT_TRUE(state->Current());
    EXPECT_FALSE(state->Claim());
    Player().CloudSyncConflict.Set(false);
    farm.Play(1.1);
    EXPECT_FALSE(state->Current());
    EXPECT_TRUE(state->Create(*MakeCoupon("a"), "")); // possible again if the campaign comes back
}

TEST_F(CouponStateTest, OfSeveralCouponsTheOneThatEndsLastIsKept) {
    log.expectsErrors = true;
    Publish({"a", "b", "c", "debug-d"});
    for (const auto& [id, hours] : {std::pair("a", 2), {"b", 3}, {"c", 1}, {"debug-d", 9}})
        store->Upsert(std::make_shared<CouponProgress>(*MakeCoupon(id, hours), ""));
    Begin();
    EXPECT_EQ(state->Current()->CampaignId, "b");
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "[Coupon] 3 live coupons loaded; kept 'b', retired a, c"));
    EXPECT_TRUE(state->IsConsumed("a"));
    EXPECT_FALSE(state->IsConsumed("debug-d"));
}

TEST(CouponProgressCodecTest, ReadsItsOwnFormatAndNamesMistakes) {
    const Kiln::DateTime end(2030, 3, 4, Kiln::DateTimeKind::Utc);
    const std::string saved = R"({"offerId":"more","bonusPercent":25,"state":"Claimed","segment":"",)"
                              R"("notificationsEnabled":true,"minRemainingSeconds":300})";
    const auto read = [&](const std::string& right, const std::string& wrong) {
        auto payload = saved;
        payload.replace(payload.find(right), right.size(), wrong);
        CouponProgressCodec codec;
        const auto json = Kiln::Json::Parse(payload);
        try {
            const auto coupon = codec.FromJSON("a", {}, end, &json);
            return coupon->TryFindInvariantBreach().value_or(codec.ToJSON(*coupon).Print());
        } catch (const Kiln::FormatError& error) {
            return std::string(error.what());
        }
    };
    EXPECT_EQ(read("", ""), saved);
    EXPECT_EQ(read("Claimed", "claimed"),
              "[Coupon] payload field 'state': 'claimed' is not a CouponInstanceState.");
    EXPECT_EQ(read("25", "3000000000"),
              "[Coupon] payload field 'bonusPercent': 3000000000 is out of the int range.");
    EXPECT_EQ(read("25", "0"), "bonus 0% is outside 1..100");
}

TEST(CouponCountdownFormatTest, ShowsDaysAboveOneDay) {
    const std::pair<std::int64_t, const char*> cases[] = {{-1, "00h 00m 00s"},
                                                          {3599, "00h 59m 59s"},
                                                          {86400, "24h 00m 00s"},
                                                          {86401, "1d 00h 00m 01s"},
                                                          {200000, "2d 07h 33m 20s"}};
    for (const auto& [seconds, text] : cases)
        EXPECT_EQ(CouponCountdownFormat::Format(seconds), text);
}

} // namespace Quorvel::Tillwick
