#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

namespace Quorvel::Tillwick {

// The campaigns of coupons that the backend publishes.
class KestrunCouponCampaigns : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    KestrunCouponCampaigns(const IConfigProvider& provider, const IConfigsSettingsManager& settings);
    void Initialize() override;
    void Dispose() override { _rejections.End(); }

    const std::vector<Campaign::Pointer>& Campaigns() const { return _campaigns.Value(); }
    // IsConfigApplied: the campaigns are known. IsConfigSettled: in addition, no others wait to replace them.
    bool IsConfigApplied() const { return _settings.HasApplied().Value(); }
    bool IsConfigSettled() const {
        return _settings.State().Value() == ConfigsSettingsStateType::SettingsApplied;
    }
    // Whether the campaign isn't published any more.
    bool IsWithdrawn(const std::string& campaignId) const;

private:
    const IConfigProvider& _provider;
    const IConfigsSettingsManager& _settings;
    const Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>> _campaigns;
    Kiln::Subscription _rejections;
};

} // namespace Quorvel::Tillwick
