#include "Kiln/base/Log.h"
#include "Tillwick.Game/campaigns/CampaignsTest.h"

#include <random>

namespace Quorvel::Tillwick {

class RandomCampaignsTest : public CampaignsTest {
protected:
    // Does one of the things that may happen to campaigns.
    void Step() {
        switch (random() % 10) {
        case 0:
        case 1:
            return Publish(random() % 2 ? "gemOffer" : "chainOffer", AnyCampaigns());
        case 2:
            return time.ShiftClock((static_cast<double>(random() % 7) - 3) * 3600);
        case 3:
            content.broken.clear();
            if (random() % 2) content.broken.insert(broken[random() % broken.size()]);
            return;
        case 4:
            return BeginFarm();
        case 5:
        case 6:
            kept[random() % kept.size()] = lifecycles->KeepAlive(AnyId());
            return;
        case 7:
            return kept[random() % kept.size()].End();
        default:
            time.Play(engine, static_cast<double>(random() % 4) * 10, 1);
        }
    }
    std::string AnyId() { return std::string(1, static_cast<char>('a' + random() % 5)); }
    std::vector<Campaign::Pointer> AnyCampaigns() {
        std::vector<Campaign::Pointer> campaigns(random() % 4);
        for (auto& campaign : campaigns) {
            const double begins = static_cast<double>(random() % 6) - 3;
            campaign = Make(AnyId(), begins, begins + static_cast<double>(random() % 6),
                            random() % 2 ? "SpringGems" : "");
        }
        return campaigns;
    }

    // Each type has at most one campaign with a skin, and those that are ready can be shown.
    void CheckCampaigns() {
        std::set<std::string> taken;
        for (const auto& each : lifecycles->Snapshots()) {
            const bool isReady = lifecycles->IsContentReady(each.CampaignId);
            if (isReady || each.State == CampaignContentState::Loading)
                ASSERT_TRUE(taken.insert(each.FrameworkId).second);
            if (!isReady) continue;
            ASSERT_TRUE(lifecycles->TryGetIconPrefab(each.CampaignId));
            ASSERT_TRUE(lifecycles->TryGetPopupPrefab(each.CampaignId, MenuId::GemOfferPopup) ||
                        lifecycles->TryGetPopupPrefab(each.CampaignId, MenuId::ChainOfferPopup));
        }
    }

    const std::vector<std::string> broken{"Gems/Prefabs/GemOfferPopup.yaml", "SpringGems/Prefabs/Extra.yaml",
                                          "Chain/Prefabs/ChainOfferPopup.yaml"};
    std::vector<Kiln::Subscription> kept{6};
    std::mt19937 random{2030};
};

TEST_F(RandomCampaignsTest, ATypeHasOneCampaignAndNoContentLeaks) {
    const Kiln::LogSink log; // for errors about broken bundles
    // Some subscribers cause another change.
    auto listener = lifecycles->Changed().Subscribe([this](bool) {
        if (random() % 4 == 0) kept[0] = lifecycles->KeepAlive(AnyId());
        if (random() % 50 == 0) Publish("gemOffer", AnyCampaigns());
    });
    int ready = 0;
    for (int i = 1; i <= 100'000; ++i) {
        Step();
        CheckCampaigns();
        ready += lifecycles->IsContentReady("a");
    }
    EXPECT_GT(ready, 10'000);

    listener.End();
    kept.clear();
    Publish("gemOffer", {});
    Publish("chainOffer", {});
    Frame(200);                     // finishes all requests, one by one
    EXPECT_EQ(content.Living(), 4); // only the icons are still loaded
}

} // namespace Quorvel::Tillwick
