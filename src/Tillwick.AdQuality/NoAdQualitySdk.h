#pragma once

#include "Tillwick.AdQuality/IIronSourceAdQualityAdapter.h"

namespace Quorvel::Tillwick {

// This build comes without the partner's library, and says so to whoever has set a key for it.
class NoAdQualitySdk : public IIronSourceAdQualityAdapter {
public:
    void Initialize(const std::string&, const std::string&) override {
        OnInitFailed.Publish({"NoSdk", "the library is no part of this build"});
    }
    void ChangeUserId(const std::string&) override {}
    void SetUserConsent(bool) override {}
};

} // namespace Quorvel::Tillwick
