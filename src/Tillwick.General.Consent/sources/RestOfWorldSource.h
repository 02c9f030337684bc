/*
 * Supplies the answers where the player isn't asked: all granted if no law applies, all refused if
 * the law is unknown. Under other laws its mask is empty, so it leaves the fields to the other
 * sources.
 */
#pragma once

#include "Tillwick.General.Consent/contracts/IConsentSource.h"

namespace Quorvel::Tillwick {

// Allows everything if no law asks for consents, and nothing while the law is unknown.
class RestOfWorldSource : public IConsentSource {
public:
    std::string Name() const override { return "RestOfWorld"; }

private:
    PolicyContribution Contribute(const ConsentInfo& info, bool isFirst) const override {
        const bool isFree = info.Regulation == RegulationType::RestOfTheWorld;
        const bool isUnknown = info.Regulation == RegulationType::InitializationError;
        unsigned mask = ConsentMask::None;
        if (isFree) mask = ConsentMask::Answers;
        // The unknown case also sets LimitedDataUse to true. The mask includes Regulation, as
        // otherwise the merged policy would keep its default, RestOfTheWorld, and hide that the
        // law is unknown.
        if (isUnknown) mask = ConsentMask::Answers | ConsentMask::LimitedDataUse;
        return {.Partial = {.AdStorage = isFree,
                            .AdPersonalization = isFree,
                            .AdUserData = isFree,
                            .AnalyticsStorage = isFree,
                            .LimitedDataUse = isUnknown,
                            .Regulation = info.Regulation},
                .Mask = mask,
                .Reason = isFirst ? ChangeReason::InitialLoad : ChangeReason::RegulationRefresh};
    }
};

} // namespace Quorvel::Tillwick
