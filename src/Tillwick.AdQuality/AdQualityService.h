#pragma once

#include "Tillwick.AdQuality/IAdQualityStarter.h"
#include "Tillwick.AdQuality/IIronSourceAdQualityAdapter.h"
#include "Tillwick.Ads/IAdQualityConfig.h"

#include <string_view>

namespace Quorvel::Tillwick {

// Lets a partner monitor the quality of the ads. If the player's consent is known before the partner starts,
// the partner is told at its start.
class AdQualityService : public IAdQualityStarter {
public:
    static constexpr std::size_t MinUserIdLength = 2;
    static constexpr std::size_t MaxUserIdLength = 100;

    AdQualityService(const IAdQualityConfig& config, IIronSourceAdQualityAdapter& adapter);

    void Start(const std::string& userId) override; // may be called again if there was no key
    void ApplyConsent(bool hasConsent);
    void ChangeUserId(const std::string& userId);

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
