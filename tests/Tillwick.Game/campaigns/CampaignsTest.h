#pragma once

#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"
#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

namespace Quorvel::Tillwick {

// The lifecycles of campaigns that a test publishes by hand, over content of its own.
class CampaignsTest : public ContentTest, public IConfigProvider, public ITimeService {
protected:
    CampaignsTest() {
        content.AddBundle("CampaignIcons", {"gem", "gem-spring", "chain"});
        content.AddBundle("Gems", {"GemOfferPopup"});
        content.AddBundle("SpringGems", {"GemOfferPopup", "Extra"});
        content.AddBundle("Chain", {"ChainOfferPopup"});
        Install({{"CampaignIcons", BundlesManifestPriority::Always}});
        services->BindInstance<CampaignsTest, IConfigProvider, ITimeService>(*this);
        services->BindInstance(config);
        services->BindInstance(gemOffer);
        services->BindInstance(chainOffer);
        services->Bind<CampaignTypeTokens>();
        services->Bind<CampaignSkinResolver>();
        services->Bind<CampaignMachineRegistry, ICampaignLifecycles>();
        Run();
        ResultOf(Get<ManifestLoadService>().LoadAsync("CampaignIcons"));
        registry = &Get<CampaignMachineRegistry>();
    }

    // A campaign that begins and ends so many hours from now.
    Campaign::Pointer Make(const std::string& id, double begins, double ends,
                           const std::string& skin = "") const {
        const auto look = std::make_shared<PopupCampaignContent>();
        if (!skin.empty()) look->PopupId = skin;
        const auto inHours = [&](double hours) { return NowUTC() + Kiln::TimeSpan::FromHours(hours); };
        return std::make_shared<const Campaign>(Campaign{id, {}, id, look, inHours(begins), inHours(ends)});
    }
    void Publish(const std::string& frameworkId, const std::vector<Campaign::Pointer>& campaigns) {
        _published[frameworkId].Set(campaigns);
        registry->Update();
    }

    Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>>
    GetCampaigns(const std::string& frameworkId) const override {
        return _published[frameworkId];
    }
    Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const override { return {}; }
    Kiln::DateTime NowUTC() const override { return Kiln::DateTime(NowTicks(), Kiln::DateTimeKind::Utc); }
    std::int64_t NowTicks() const override { return time.UtcTicks(); }
    Kiln::DateTime GetBeginningOfDay(Kiln::DateTime time) const override { return time.Date(); }
    bool CanTimeSpanBeAdded(Kiln::DateTime, Kiln::TimeSpan) const override { return true; }

    CampaignDefaultSkinConfig config{{{"gemOffer", "Gems", "gem"}, {"chainOffer", "Chain", "chain"}}};
    CampaignTypeRegistration gemOffer{"gemOffer", {MenuId::GemOfferPopup}};
    CampaignTypeRegistration chainOffer{"chainOffer", {MenuId::ChainOfferPopup}};
    CampaignMachineRegistry* registry = nullptr;

private:
    mutable std::map<std::string, Kiln::Property<std::vector<Campaign::Pointer>>> _published;
};

} // namespace Quorvel::Tillwick
