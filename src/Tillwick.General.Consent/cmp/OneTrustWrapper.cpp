/*
 * Starts the consent platform and translates what it knows into the law that applies and a
 * CmpResult. Setup ends in a usable state whether the start works, fails or takes too long; after
 * a failure the regulation stays InitializationError, which SavedCmpChoice takes as its cue to
 * restore. Later answers arrive through the platform's change notification: each one makes
 * CollectConsentStatuses read the saved answers afresh, and both page loaders return that stream.
 * In the other direction, only the choice about personalised ads is written back.
 */
#include "Tillwick.General.Consent/cmp/OneTrustWrapper.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"
#include "Quorvel.OT/OneTrustContentViewController.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.General.Consent/cmp/OneTrustCategories.h"

#include <filesystem>
#include <utility>

namespace Quorvel::Tillwick {

using namespace OneTrustCategories;

static RegulationType ParseRegulation(const std::string& name) {
    // A name of nothing but spaces counts as missing too.
    if (Kiln::Trim(name).empty()) {
        Debug::LogWarning(
            "[Consents] OneTrust regulation name is null/empty; falling back to InitializationError");
        return RegulationType::InitializationError;
    }
    static constexpr std::pair<const char*, RegulationType> regulations[] = {
        {"PIPA", RegulationType::PIPA},
        {"DMAGCM-REJECTALL", RegulationType::DMAWithRejectAll},
        {"DMAGCM-NO-REJECTALL", RegulationType::DMANoRejectAll},
        {"TCF-REJECTALL", RegulationType::TCFWithRejectAll},
        {"TCF-NO-REJECTALL", RegulationType::TCFNoRejectAll},
        {"CCPA", RegulationType::CCPA},
        {"GLOBAL", RegulationType::RestOfTheWorld},
    };
    // Case is ignored but the whole name has to match: "ccpa" gives CCPA, while "TCF" alone gives
    // nothing.
    for (const auto& [known, regulation] : regulations)
        if (Kiln::EqualsInAnyCase(known, name)) return regulation;
    Debug::LogWarning("[Consents] Unknown OneTrust regulation name: '" + name +
                      "'; falling back to InitializationError");
    // The same value marks a failed start, so RestoreIfCmpFailed also replaces the state for an
    // unknown law with the saved choice.
    return RegulationType::InitializationError;
}

Kiln::Task<CmpInitializationData> OneTrustWrapper::Setup() {
    static constexpr const char* failure = "Error reading OneTrust SDK data. Continuing without CMP: ";
    try {
        // Has to come before the start, which reads the file. Inside the try block, an error while
        // checking or deleting it is handled like a failed start.
        DeleteProfileFileIfEmpty();
        co_await Kiln::OrTimeout(_platform.StartSDK(), 10);
        co_return ReadState();
    } catch (const Kiln::TimeoutError&) {
        // Without a network a timeout is to be expected, so it is only logged; with one it is
        // reported as an error.
        if (Kiln::ApplicationFacts::Current().isNetworkReachable())
            ReportCaught(failure);
        else
            Debug::LogWarning("[Consents] OneTrust timed out (device is offline). Continuing without CMP.");
    } catch (const Kiln::FormatError& error) {
        Debug::LogWarning("[Consents] Detected corrupted OneTrust preferences. Attempting recovery by "
                          "clearing preferences.");
        // Takes the damaged file out of the way, so that the next start doesn't fail on it again.
        // The start isn't repeated in this run.
        Kiln::SetAsideDamaged(IOneTrustSdk::ProfilePath(), error.what());
        ReportCaught(
            "OneTrust preferences corruption detected and cleared. This can occur due to app crashes "
            "during save, low storage, or SDK version changes. SDK will re-initialize on next session. "
            "Exception: ");
    } catch (const std::exception&) {
        ReportCaught(failure);
    }
    // All handlers end up here. Ready lets the game go on, and the default regulation tells that
    // the platform failed.
    co_return CmpInitializationData{.Ready = true};
}

// A crash during writing leaves an empty file, with which the platform would fail.
void OneTrustWrapper::DeleteProfileFileIfEmpty() {
    const std::filesystem::path profile = IOneTrustSdk::ProfilePath();
    // Existence is checked first because file_size throws for a missing file. A file with even one
    // byte is kept; if it is damaged, Setup deals with the FormatError.
    if (!std::filesystem::exists(profile) || std::filesystem::file_size(profile) > 0) return;
    std::filesystem::remove(profile);
    Debug::LogWarning("[Consents] Detected and deleted empty/corrupted OneTrust profile file.");
}

CmpInitializationData OneTrustWrapper::ReadState() const {
    const auto regulation = ParseRegulation(_platform.RegionIdentifier());
    const bool isNeeded = IsPipaRegulation(regulation) || IsGdprRegulation(regulation);
    // Under CCPA earlier answers are read although the game needn't ask before play. For the rest
    // of the world or an unknown law they aren't read, and the result stays at NoInteraction
    // without categories.
    const bool knowsAnswers = isNeeded || IsCcpaRegulation(regulation);
    return {.Ready = true,
            .Regulation = regulation,
            .CmpNeededForRegion = isNeeded,
            .InitialCmpData = knowsAnswers ? CollectConsentStatuses() : CmpResult()};
}

Kiln::Stream<CmpResult> OneTrustWrapper::LoadBanner() {
    // The page opens before the caller can subscribe. No answer is lost if it subscribes at once,
    // as the platform sends answers on a later tick.
    _pages.LoadBanner();
    return Answers();
}

Kiln::Stream<CmpResult> OneTrustWrapper::LoadPreferenceCenter() {
    _pages.LoadPreferenceCenter();
    return Answers();
}

void OneTrustWrapper::CloseBanner() { _pages.Close(); }

Kiln::Stream<bool> OneTrustWrapper::OnPagesClosed() const { return _pages.OnClosed; }

Kiln::Stream<CmpResult> OneTrustWrapper::Answers() const {
    // The value sent carries no answers, so they are collected when it arrives. The stream refers
    // to this object, which has to outlive its subscribers.
    return _platform.OnConsentValuesChanged.Map([this](bool) { return CollectConsentStatuses(); });
}

// Ads may only be measured or personalised if the player allows both the purposes and the ad partner.
CmpResult OneTrustWrapper::CollectConsentStatuses() const {
    const auto isGranted = [this](const char* id) { return _platform.IsGranted(ConsentScope::Category, id); };
    const bool mayStore = isGranted(StoreAccessInformationOnDevice);
    const bool allowsAdPartner = _platform.IsGranted(ConsentScope::Vendor, AdVendor);
    // Consent to measuring or an unopposed legitimate interest is enough, but storing data and the
    // ad partner have to be allowed as well.
    const bool mayMeasureAds = MayMeasureAds(_platform) && allowsAdPartner;
    const bool mayPersonalize = isGranted(CreateProfilesToPersonalizedAdvertising) &&
                                isGranted(UseProfilesToSelectPersonalizedAdvertising) && allowsAdPartner;
    const bool mayMeasureContent = isGranted(MeasureContentPerformance);

    // Each consent adds 0 or 1. If storing and measuring content are allowed but the ad partner is
    // refused, the sum is 2, which gives Partial once the player has answered. DoNotSell isn't
    // counted.
    const int granted = mayStore + mayMeasureContent + mayMeasureAds + mayPersonalize;
    const bool isAnswered = _platform.IsAnswered(StoreAccessInformationOnDevice);
    return {granted == 4   ? CmpAnalyticsStatus::Full
            : granted == 0 ? CmpAnalyticsStatus::None
            : isAnswered   ? CmpAnalyticsStatus::Partial
                           : CmpAnalyticsStatus::NoInteraction,
            {{ConsentType::AdStorage, mayStore},
             {ConsentType::AnalyticsStorage, mayMeasureContent},
             {ConsentType::AdUserData, mayMeasureAds},
             {ConsentType::AdPersonalization, mayPersonalize},
             {ConsentType::DoNotSell, !isGranted(SaleOfPersonalData)}}};
}

void OneTrustWrapper::UpdateAdPersonalizationTcfConsent(bool isGranted, const ConsentWriteContext& context) {
    // Both are written because CollectConsentStatuses requires both for personalised ads.
    for (const auto* category :
         {CreateProfilesToPersonalizedAdvertising, UseProfilesToSelectPersonalizedAdvertising})
        _platform.UpdateConsentValue(ConsentScope::Category, category, isGranted, true);
    // Without this, as for a CachedReplay, the change waits for the next save and ClearOnClose
    // would drop it. With LocalConsentPlatform a save also notifies, so subscribers to Answers get
    // a new result.
    if (context.IsUserInitiated()) _platform.SaveChanges();
}

std::string OneTrustWrapper::GetTCFString() const {
    const auto strings = _platform.GetAllTCFStringsFromLocalStorage();
    // The order matters: if both strings exist, the first name wins.
    for (const auto* name : {"IABGPP_TCString", "IABTCF_TCString"})
        if (const auto* found = strings.Find(name)) return found->Text();
    return "";
}

} // namespace Quorvel::Tillwick
