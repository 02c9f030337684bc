#pragma once

#include "Tillwick.General.Consent/contracts/IConsentSource.h"

namespace Quorvel::Tillwick {

// The source for what the player has chosen on the pages of the consent platform. Americans choose only
// whether partners may pass on what they know.
class OneTrustCmpSource : public IConsentSource {
public:
    std::string Name() const override { return "OneTrustCmp"; }

private:
    PolicyContribution Contribute(const ConsentInfo& info, bool isFirst) const override {
        const auto isGranted = [&info](ConsentType type) {
            return IsGranted(info.ConsentResults.ConsentCategories, type);
        };
        unsigned mask = ConsentMask::None;
        if (IsGdprRegulation(info.Regulation)) mask = ConsentMask::Answers;
        if (IsCcpaRegulation(info.Regulation)) mask = ConsentMask::Answers | ConsentMask::LimitedDataUse;
        return {.Partial = {.AdStorage = isGranted(ConsentType::AdStorage),
                            .AdPersonalization = isGranted(ConsentType::AdPersonalization),
                            .AdUserData = isGranted(ConsentType::AdUserData),
                            .AnalyticsStorage = isGranted(ConsentType::AnalyticsStorage),
                            .LimitedDataUse = isGranted(ConsentType::DoNotSell),
                            .Regulation = info.Regulation},
                .Mask = mask,
                .Reason = isFirst ? ChangeReason::InitialLoad : ChangeReason::PreferenceCenterEdit};
    }
};

} // namespace Quorvel::Tillwick
