#pragma once

#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycles.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignReset.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignResetHandover.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignRetry.h"
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignScheduling.h"
#include "Tillwick.Game/campaigns/skins/CampaignIconsManifest.h"
#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"

namespace Quorvel::Tillwick {

// Runs the lifecycles of campaigns that the test publishes, with bundles of its own.
class CampaignsTest : public ContentTest,
                      public IConfigProvider,
                      public IConfigsSettingsManager,
                      public IAppBootState,
                      public ISceneServiceProvider<GameService>,
                      public ITimeService {
protected:
    CampaignsTest() {
        content.AddBundle("CampaignIcons", {"gem", "gem-spring", "chain"});
        content.AddBundle("Gems", {"GemOfferPopup"});
        content.AddBundle("SpringGems", {"GemOfferPopup", "Extra"});
        content.AddBundle("Chain", {"ChainOfferPopup"});
        Install({{"CampaignIcons", BundlesManifestPriority::Always}});
        services->BindInstance<CampaignsTest, IConfigProvider, IConfigsSettingsManager, IAppBootState,
                               ISceneServiceProvider<GameService>, ITimeService>(*this);
        services->BindInstance(config);
        services->BindInstance(gemOffer);
        services->BindInstance(chainOffer);
        services->Bind<CampaignLifecycleLog>();
        services->Bind<CampaignKeepAlive>();
        services->Bind<CampaignTypeTokens>();
        services->Bind<CampaignSkinResolver>();
        services->Bind<CampaignIconsManifest>();
        StatesProvider<CampaignLifecycleState>::Install(*services);
        services->Bind<CampaignMachineRegistry>();
        services->Bind<CampaignResetHandover>();
        services->Bind<CampaignReset>().AtStart();
        services->Bind<CampaignScheduling>().AtStart();
        services->Bind<CampaignRetry>().AtStart();
        services->Bind<CampaignLifecycles, ICampaignLifecycles>();
        Run();
        ResultOf(Get<ManifestLoadService>().LoadAsync("CampaignIcons"));
        lifecycles = &Get<ICampaignLifecycles>();
    }
    ~CampaignsTest() override { services->Dispose(); }

    // Makes a campaign that begins and ends this many hours from now.
    Campaign::Pointer Make(const std::string& id, double begins, double ends,
                           const std::string& skin = "") const {
        const auto look = std::make_shared<PopupCampaignContent>();
        if (!skin.empty()) look->PopupId = skin;
        const auto inHours = [&](double hours) { return NowUTC() + Kiln::TimeSpan::FromHours(hours); };
        return std::make_shared<const Campaign>(Campaign{id, {}, id, look, inHours(begins), inHours(ends)});
    }
    // Replaces the campaigns of this type.
    void Publish(const std::string& frameworkId, const std::vector<Campaign::Pointer>& campaigns) {
        _published[frameworkId].Set(campaigns);
        _applied.Set(std::make_shared<const std::vector<Kestrun::EventData>>());
    }
    // Removes all, as when the account changes.
    void PublishNothing() {
        for (auto& [_, campaigns] : _published)
            campaigns.Set({});
        _applied.Set(nullptr);
    }
    void BeginFarm() { _farms.Publish(nullptr); }

    Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>>
    GetCampaigns(const std::string& frameworkId) const override {
        return _published[frameworkId];
    }
    Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const override { return {}; }
    Kiln::ReadOnlyProperty<CampaignPackage> Applied() const override { return _applied; }
    Kiln::ReadOnlyProperty<CampaignPackage> Held() const override { return {}; }
    bool IsFirstLaunch() const override { return false; }
    bool HasLocalProgress() const override { return true; }
    bool IsInPreloaderStage() const override { return isInPreloaderStage; }
    GameService* Current() const override { return nullptr; }
    Kiln::Stream<GameService*> Whenever() const override { return _farms; }
    Kiln::DateTime NowUTC() const override { return Kiln::DateTime(NowTicks(), Kiln::DateTimeKind::Utc); }
    std::int64_t NowTicks() const override { return time.UtcTicks(); }
    Kiln::DateTime GetBeginningOfDay(Kiln::DateTime time) const override { return time.Date(); }
    bool CanTimeSpanBeAdded(Kiln::DateTime, Kiln::TimeSpan) const override { return true; }

    CampaignDefaultSkinConfig config{{{"gemOffer", "Gems", "gem"}, {"chainOffer", "Chain", "chain"}}};
    CampaignTypeRegistration gemOffer{"gemOffer", {MenuId::GemOfferPopup}};
    CampaignTypeRegistration chainOffer{"chainOffer", {MenuId::ChainOfferPopup}};
    ICampaignLifecycles* lifecycles = nullptr;
    bool isInPreloaderStage = false;

private:
    Kiln::Property<CampaignPackage> _applied;
    const Kiln::Subject<GameService*> _farms;
    mutable std::map<std::string, Kiln::Property<std::vector<Campaign::Pointer>>> _published;
};

} // namespace Quorvel::Tillwick
