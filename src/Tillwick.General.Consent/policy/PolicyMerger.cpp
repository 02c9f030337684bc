#include "Tillwick.General.Consent/policy/PolicyMerger.h"

namespace Quorvel::Tillwick {

namespace {

// The sources. Each sets the fields that it can tell, where its law holds.

void AddOneTrustCmp(const ConsentInfo& info, AdConsentPolicy& policy) {
    const bool isAmerican = info.Regulation == RegulationType::CCPA;
    if (!isAmerican && !IsGdprRegulation(info.Regulation)) return;
    const auto answers = info.ConsentResults.Categories.value_or(ConsentCategories());
    policy.AdStorage = answers.AdStorage;
    policy.AdPersonalization = answers.AdPersonalization;
    policy.AdUserData = answers.AdUserData;
    policy.AnalyticsStorage = answers.AnalyticsStorage;
    policy.LimitedDataUse = isAmerican && answers.DoNotSell;
}

void AddKoreaPipa(const ConsentInfo& info, AdConsentPolicy& policy) {
    if (info.Regulation != RegulationType::PIPA) return;
    policy.AdStorage = policy.AdPersonalization = policy.AdUserData = info.KoreaAdsConsent;
    policy.AnalyticsStorage = true;
}

// Without a law that asks for consents everything is allowed; while nobody knows the law, nothing is.
void AddRestOfWorld(const ConsentInfo& info, AdConsentPolicy& policy) {
    if (info.Regulation == RegulationType::RestOfTheWorld)
        policy.AdStorage = policy.AdPersonalization = policy.AdUserData = policy.AnalyticsStorage = true;
    if (info.Regulation == RegulationType::InitializationError) policy.LimitedDataUse = true;
}

} // namespace

AdConsentPolicy PolicyMerger::Merge(const ConsentInfo& info) {
    AdConsentPolicy policy{.Att = info.Att, .Regulation = info.Regulation};
    AddOneTrustCmp(info, policy);
    AddKoreaPipa(info, policy);
    AddRestOfWorld(info, policy);
    return policy;
}

} // namespace Quorvel::Tillwick
