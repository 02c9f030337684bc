#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

namespace Quorvel::Tillwick {

// A package of a campaign: its product and its contents.
struct NoAdsSlotConfig {
    static constexpr std::int32_t MaxDurationDays = 3650;

    std::string BundleId;
    std::int32_t Gems = 0;
    std::int32_t DurationDays = 0; // not for the lifetime package

    static const Kiln::JsonTable<NoAdsSlotConfig>& JsonFields();
};

// The content of a campaign that sells No Ads.
struct NoAdsOfferConfig : PopupCampaignContent {
    static constexpr const char* FrameworkId = "noAdsOffer";

    std::string OfferId;
    NoAdsSlotConfig Package1;
    NoAdsSlotConfig Package2;
    NoAdsSlotConfig Lifetime;

    static const Kiln::JsonTable<NoAdsOfferConfig>& JsonFields();
    // Returns the key by which campaigns name the package.
    static std::string KeyOf(NoAdsSlot slot);
    const NoAdsSlotConfig& Of(NoAdsSlot slot) const;
};

// Reads the campaigns of No Ads offers. They may last longer than those of other offers.
class NoAdsOfferCampaignFactory : public CampaignFactory<NoAdsOfferConfig> {
public:
    NoAdsOfferCampaignFactory() : CampaignFactory(NoAdsOfferConfig::FrameworkId) {}

protected:
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    std::shared_ptr<const NoAdsOfferConfig> ParseConfig(const Kiln::Json& data,
                                                        const std::string& contentInstanceId) const override;
};

} // namespace Quorvel::Tillwick
