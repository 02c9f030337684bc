#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"
#include "ORBSDK.ContentManagement/bundles/BundleKeys.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Quorvel.Kestrun/local/CampaignCalendar.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/campaigns/skins/CampaignIconsManifest.h"
#include "Tillwick.Game/campaigns/skins/CampaignSkinResolver.h"
#include "Tillwick.Game/cloud/config/ConfigProvider.h"
#include "Tillwick.Game/offers/OfferRewards.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <gtest/gtest.h>

#include <set>

namespace Quorvel::Tillwick {

// Checks that the game accepts the campaigns in assets/Kestrun/campaigns.json.
class ShippedCampaignsTest : public testing::Test {
protected:
    void Check(const Kestrun::EventData& event) {
        configs->ReplaceConfigs({event});
        for (const auto& rejection : configs->Rejections().Value())
            ADD_FAILURE() << rejection.ToString();
        try {
            for (const auto& campaign : configs->GetCampaigns(event.Type).Value()) {
                if (const auto* look = dynamic_cast<const PopupCampaignContent*>(campaign->Content.get()))
                    CheckLook(event, *look);
                if (event.Type == ChainOfferIds::FrameworkId) CheckCards(*campaign);
                if (event.Type == NoAdsOfferConfig::FrameworkId) CheckGemsWithoutAds(*campaign);
            }
        } catch (const Kiln::InvalidOperationError&) {
            ADD_FAILURE() << event.CampaignId << " is ignored: the game knows no \"" << event.Type << "\".";
        }
    }
    void CheckLook(const Kestrun::EventData& event, const PopupCampaignContent& look) const {
        const auto found = game.Get<CampaignSkinResolver>().Resolve(
            event.Type, look, game.Get<CampaignIconsManifest>().EntryNames());
        EXPECT_FALSE(found.IsFailed()) << event.CampaignId;
        if (look.PopupId)
            EXPECT_EQ(found.SkinKey, *look.PopupId)
                << event.CampaignId << " names a look that no bundle has.";
        if (look.VisualIdConfig)
            EXPECT_EQ(found.IconKey, look.VisualId())
                << event.CampaignId << " names an icon that isn't there.";
    }
    // Returns the product that a payment brings if it arrives on another device, whatever the campaign says.
    static std::shared_ptr<const IAPItem> ProductElsewhere(const std::string& bundleId) {
        return IAPCatalog::ResolveBySku(IAPCatalog::Find(bundleId)->StoreProductId);
    }
    static void CheckCards(const Campaign& campaign) {
        for (const auto& card : ChainOfferProgress::CardsOf(campaign)) {
            if (card.Acquisition != ChainAcquisition::Iap) continue;
            const auto product = ProductElsewhere(card.IapBundleId);
            std::vector<std::string> contents{OfferRewards::ToText(product->Reward)};
            for (const auto& reward : product->ExtraRewards)
                if (reward.Type != RewardType::none) contents.push_back(OfferRewards::ToText(reward));
            EXPECT_EQ(OfferRewards::ToText(card.Reward), Kiln::Join(contents, ", "))
                << campaign.CampaignId << " promises something else than iap.tsv for " << card.IapBundleId;
        }
    }
    static void CheckGemsWithoutAds(const Campaign& campaign) {
        for (const auto slot : NoAdsSlots) {
            const auto& package = campaign.As<NoAdsOfferConfig>().Of(slot);
            EXPECT_LE(package.Gems,
                      ProductElsewhere(package.BundleId)->FixedPrice * IAPManager::MostGemsPerCent)
                << campaign.CampaignId << " promises too many gems for the price of " << package.BundleId;
        }
    }

    const Kiln::LogSink log;
    const RunningGame game;
    const std::shared_ptr<ConfigProvider> configs =
        game.phone.engine.scenes.SceneContainer()->Create<ConfigProvider>();
};

TEST_F(ShippedCampaignsTest, EachCampaignIsAcceptedAndHasItsSkinAndIcon) {
    const std::string file = Kiln::ApplicationFacts::Current().assetsPath + "/Kestrun/campaigns.json";
    const Kiln::LogSink problems;
    Kestrun::Local::CampaignCalendar("").Answer(Kiln::DateTime(2030, 1, 1, Kiln::DateTimeKind::Utc), "");
    for (const auto& problem : problems.Entries())
        ADD_FAILURE() << problem.text;
    const auto events =
        Kiln::FromJson<std::vector<Kestrun::EventData>>(Kiln::Json::Parse(Kiln::ReadFile(file)));
    EXPECT_FALSE(events.empty());
    std::set<std::string> ids;
    for (const auto& event : events) {
        EXPECT_TRUE(ids.insert(event.CampaignId).second) << event.CampaignId << " is used twice.";
        Check(event);
    }
}

// A missing bundle would leave holes in the popups that use its pictures.
TEST_F(ShippedCampaignsTest, EachSharedBundleExists) {
    const auto keys = game.Get<ISharedBundleKeys>().Keys();
    EXPECT_FALSE(keys.empty());
    for (const auto& key : keys)
        EXPECT_TRUE(game.Get<ManifestAssetsRegistry>().HasAddress(key)) << key;
}

} // namespace Quorvel::Tillwick
