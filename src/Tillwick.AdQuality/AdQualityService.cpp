/*
 * Starts the ad quality partner at most once and keeps it informed of the player's consent and id.
 * The latest consent is stored, so it may arrive before or after Start. An id that arrives before
 * Start is dropped, so Start must be given the current one.
 */
#include "Tillwick.AdQuality/AdQualityService.h"

#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

AdQualityService::AdQualityService(const IAdQualityConfig& config, IIronSourceAdQualityAdapter& adapter)
    : _config(config), _adapter(adapter) {
    // Sends the consent again once the partner reports success, in addition to the push in Start.
    _subscriptions.Add(adapter.OnInitSucceeded.Subscribe([this](bool) { PushConsent(); }));
    _subscriptions.Add(adapter.OnInitFailed.Subscribe([](const auto& failure) {
        Debug::LogWarning("[AdQuality] SDK init failed: " + failure.Kind + " — " + failure.Message);
    }));
}

void AdQualityService::Start(const std::string& userId) {
    if (_started) return;
    const std::string key = _config.AdQualityAppKey();
    if (key.empty()) return Debug::LogWarning("[AdQuality] App key missing — Ad Quality not started");
    _started = true;
    const bool isValid = IsValidUserId(userId);
    if (!isValid)
        Debug::LogWarning("[AdQuality] Player id missing or invalid — using Ad Quality internal id");
    _adapter.Initialize(key, isValid ? userId : "");
    PushConsent();
}

void AdQualityService::ApplyConsent(bool hasConsent) {
    _hasConsent = hasConsent;
    if (_started) PushConsent();
}

void AdQualityService::ChangeUserId(const std::string& userId) {
    if (_started && IsValidUserId(userId)) _adapter.ChangeUserId(userId);
}

bool AdQualityService::IsValidUserId(std::string_view id) {
    // Both limits are included: 2 and 100 bytes pass, 1 and 101 don't, and an empty id fails too.
    return id.size() >= MinUserIdLength && id.size() <= MaxUserIdLength;
}

} // namespace Quorvel::Tillwick
