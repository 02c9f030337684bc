#pragma once

#include "Tillwick.AdQuality/IAdQualityStarter.h"
#include "Tillwick.AdQuality/IIronSourceAdQualityAdapter.h"
#include "Tillwick.Ads/IAdQualityConfig.h"
#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"

#include <string_view>

namespace Quorvel::Tillwick {

// Has a partner watch the quality of the ads, and tells it who plays and what the player has agreed to.
class AdQualityService : public IAdQualityStarter, public IConsentSink, public IPlayerIdentitySink {
public:
    AdQualityService(const IAdQualityConfig& config, IIronSourceAdQualityAdapter& adapter);

    void Start(const std::string& userId) override; // again after there was no key

    std::string Name() const override { return "AdQuality"; }
    ConsentSinkReadiness Readiness() const override { return ConsentSinkReadiness::BeforePartnerInit; }
    void Apply(const AdConsentPolicy& policy, const ConsentWriteContext& context) override;

    void SetPlayerId(const std::string& playerId) override;

private:
    static bool IsValidUserId(std::string_view id);
    void PushConsent() { _adapter.SetUserConsent(_hasConsent); }

    const IAdQualityConfig& _config;
    IIronSourceAdQualityAdapter& _adapter;
    bool _started = false;
    bool _hasConsent = false;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
