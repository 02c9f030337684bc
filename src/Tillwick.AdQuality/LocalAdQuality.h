#pragma once

#include "Tillwick.AdQuality/IIronSourceAdQualityAdapter.h"

namespace Quorvel::Tillwick {

class PartnerReports;

// Simulates the partner that monitors the quality of ads. It starts like the real one, but what it is told
// stays on this device. With the key of a real account it fails, because this build doesn't have the
// partner's library.
class LocalAdQuality : public IIronSourceAdQualityAdapter {
public:
    explicit LocalAdQuality(PartnerReports& reports) : _reports(reports) {}

    void Initialize(const std::string& appKey, const std::string& userId) override;
    void ChangeUserId(const std::string& userId) override;
    void SetUserConsent(bool hasConsent) override;

private:
    PartnerReports& _reports;
    Kiln::Subscription _answer;
};

} // namespace Quorvel::Tillwick
