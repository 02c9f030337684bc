#pragma once

#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/campaigns/TestLifecycles.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/offers/IPromotedOffer.h"
#include "Tillwick.Game/offers/OfferSales.h"

namespace Quorvel::Tillwick {

// Campaigns that the test publishes, and a clock that is in sync.
struct TestConfigs : IConfigProvider, IConfigsSettingsManager, IServerTimeSync {
    Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>> GetCampaigns(const std::string&) const override {
        return campaigns;
    }
    Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const override { return rejections; }
    Kiln::ReadOnlyProperty<CampaignPackage> Applied() const override { return applied; }
    Kiln::ReadOnlyProperty<CampaignPackage> Held() const override { return held; }
    Kiln::ReadOnlyProperty<bool> IsServerTimeSyncedThisSession() const override { return isTimeSynced; }
    Kiln::Property<std::vector<Campaign::Pointer>> campaigns;
    Kiln::Property<std::vector<ConfigRejection>> rejections;
    Kiln::Property<CampaignPackage> applied;
    Kiln::Property<CampaignPackage> held;
    Kiln::Property<bool> isTimeSynced{true};
};

// An offer for the HUD whose state is set by the test.
struct TestPromotedOffer : IPromotedOffer {
    Kiln::ReadOnlyProperty<bool> IsShowable() const override { return showable; }
    Kiln::ReadOnlyProperty<std::optional<Kiln::DateTime>> CampaignStartUtc() const override { return start; }
    Kiln::Property<bool> showable{false};
    Kiln::Property<std::optional<Kiln::DateTime>> start{std::nullopt};
};

// A farm of level 10 with 100 gems, and the services that offers need.
class OfferTest : public FarmTest {
protected:
    struct Reports : GameAnalytics {
        void TrackEvent(const std::string& name, const EventParameters&) override { names.push_back(name); }
        std::vector<std::string> names;
    };

    explicit OfferTest(std::unique_ptr<ICampaignProgressCodec> ownCodec) : codec(std::move(ownCodec)) {
        Player().Level.Set(10);
        Player().Gems.Set(100);
        FindServices();
    }
    // To be called after each start of the farm.
    void FindServices() {
        store.emplace(Player(), Game().timeService, codecs);
        sales.emplace(Game(), farm.Get<RewardService>());
    }

    Kiln::DateTime In(double hours) const {
        return Game().timeService.NowUTC() + Kiln::TimeSpan::FromHours(hours);
    }
    // Makes a campaign that ends in this many hours.
    Campaign::Pointer Make(const std::string& id, std::shared_ptr<const CampaignContent> content,
                           double hours) const {
        return std::make_shared<const Campaign>(Campaign{id, {}, id, std::move(content), In(-1), In(hours)});
    }
    int Gems() const { return Player().Gems.Value().ToInt(); }
    int Boxes() const { return Player().UnopenedNormalGachaBoxes.Value(); }

    TestConfigs configs;
    TestLifecycles lifecycles;
    Reports reports;
    const std::unique_ptr<ICampaignProgressCodec> codec;
    const std::vector<ICampaignProgressCodec*> codecs{codec.get()};
    std::optional<CampaignProgressStore> store;
    std::optional<OfferSales> sales;
};

} // namespace Quorvel::Tillwick
