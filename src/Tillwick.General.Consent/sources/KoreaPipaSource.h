#pragma once

#include "Tillwick.General.Consent/contracts/IConsentSource.h"

namespace Quorvel::Tillwick {

// The source for the terms to which a Korean player has agreed. Only the term about advertising can be
// refused.
class KoreaPipaSource : public IConsentSource {
public:
    std::string Name() const override { return "KoreaPipa"; }

private:
    PolicyContribution Contribute(const ConsentInfo& info, bool isFirst) const override {
        const auto& [isFromCache, answers] = info.KoreaResult;
        const bool allowsAds = IsGranted(answers, KoreaConsentResults::AdsConsent);
        return {.Partial = {.AdStorage = allowsAds,
                            .AdPersonalization = allowsAds,
                            .AdUserData = allowsAds,
                            .AnalyticsStorage = true,
                            .Regulation = RegulationType::PIPA},
                .Mask = IsPipaRegulation(info.Regulation) ? ConsentMask::Answers : ConsentMask::None,
                .Reason = isFromCache ? ChangeReason::CachedReplay
                          : isFirst   ? ChangeReason::InitialLoad
                                      : ChangeReason::PreferenceCenterEdit};
    }
};

} // namespace Quorvel::Tillwick
