#include "Tillwick.General.Consent/cmp/OneTrustWrapper.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"
#include "Quorvel.OT/OneTrustContentViewController.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.General.Consent/cmp/OneTrustCategories.h"

#include <utility>

namespace Quorvel::Tillwick {

using namespace OneTrustCategories;

static RegulationType ParseRegulation(const std::string& name) {
    static constexpr std::pair<const char*, RegulationType> regulations[] = {
        {"PIPA", RegulationType::PIPA},
        {"DMAGCM-REJECTALL", RegulationType::DMAWithRejectAll},
        {"DMAGCM-NO-REJECTALL", RegulationType::DMANoRejectAll},
        {"TCF-REJECTALL", RegulationType::TCFWithRejectAll},
        {"TCF-NO-REJECTALL", RegulationType::TCFNoRejectAll},
        {"CCPA", RegulationType::CCPA},
        {"GLOBAL", RegulationType::RestOfTheWorld},
    };
    for (const auto& [known, regulation] : regulations)
        if (Kiln::EqualsInAnyCase(known, name)) return regulation;
    Debug::LogWarning("[Consents] Unknown OneTrust regulation name: '" + name +
                      "'; falling back to InitializationError");
    return RegulationType::InitializationError;
}

Kiln::Task<CmpInitializationData> OneTrustWrapper::Setup() {
    try {
        co_await Kiln::OrTimeout(_platform.StartSDK(), 10);
        co_return ReadState();
    } catch (const Kiln::TimeoutError& error) {
        if (Kiln::ApplicationFacts::Current().isNetworkReachable())
            Debug::LogException(NonFatalException("The consent platform is silent. Continuing without CMP.",
                                                  std::current_exception()));
        else
            Debug::LogWarning("[Consents] OneTrust timed out (device is offline). Continuing without CMP.");
    } catch (const Kiln::FormatError& error) {
        // At the next start it begins anew.
        Kiln::SetAsideDamaged(IOneTrustSdk::ProfilePath(), error.what());
    } catch (const std::exception& error) {
        Debug::LogException(NonFatalException(
            std::string("Error reading OneTrust SDK data. Continuing without CMP: ") + error.what(),
            std::current_exception()));
    }
    co_return CmpInitializationData();
}

CmpInitializationData OneTrustWrapper::ReadState() const {
    const auto regulation = ParseRegulation(_platform.RegionIdentifier());
    return {.Regulation = regulation,
            .CmpNeededForRegion = IsGdprRegulation(regulation),
            .InitialCmpData = CollectConsentStatuses()};
}

Kiln::Stream<ConsentCategories> OneTrustWrapper::LoadBanner() {
    _pages.LoadBanner();
    return Answers();
}

Kiln::Stream<ConsentCategories> OneTrustWrapper::LoadPreferenceCenter() {
    _pages.LoadPreferenceCenter();
    return Answers();
}

void OneTrustWrapper::CloseBanner() { _pages.Close(); }

Kiln::Stream<ConsentCategories> OneTrustWrapper::Answers() const {
    return _platform.OnConsentValuesChanged.Map([this](bool) { return CollectConsentStatuses(); });
}

// Ads go by the purposes, and by what their partner may do with them.
ConsentCategories OneTrustWrapper::CollectConsentStatuses() const {
    const auto isGranted = [this](const char* id) { return _platform.IsGranted(id); };
    const bool mayStore = isGranted(StoreAccessInformationOnDevice);
    const bool trustsAds = isGranted(AdVendor);
    return {.AdStorage = mayStore,
            .AnalyticsStorage = isGranted(MeasureContentPerformance),
            .AdUserData = mayStore && isGranted(MeasureAdvertisingPerformance) && trustsAds,
            .AdPersonalization = isGranted(CreateProfilesToPersonalizedAdvertising) &&
                                 isGranted(UseProfilesToSelectPersonalizedAdvertising) && trustsAds,
            .DoNotSell = !isGranted(SaleOfPersonalData)};
}

void OneTrustWrapper::UpdateAdPersonalizationTcfConsent(bool isGranted) {
    _platform.UpdateConsentValue(CreateProfilesToPersonalizedAdvertising, isGranted);
    _platform.UpdateConsentValue(UseProfilesToSelectPersonalizedAdvertising, isGranted);
    _platform.SaveChanges();
}

} // namespace Quorvel::Tillwick
