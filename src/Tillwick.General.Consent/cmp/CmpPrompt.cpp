/*
 * Turns the consent platform's pages into results for ConsentRunner. Setup fills _cmpInfo, which
 * the other steps read, so it comes first. CheckConsents shows the banner only when it is due and
 * waits for an answer or a substitute refusal, while ShowCmpFromSettings passes on what the
 * preference page reports.
 */
#include "Tillwick.General.Consent/cmp/CmpPrompt.h"

#include "Kiln/input/Input.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.General.Consent/cmp/SavedCmpChoice.h"

namespace Quorvel::Tillwick {

static constexpr double CmpChoiceWaitDuration = 120; // seconds

Kiln::Task<> CmpPrompt::Setup() { _cmpInfo = _savedChoice.RestoreIfCmpFailed(co_await _platform.Setup()); }

Kiln::Task<ConsentInfo::Result> CmpPrompt::CheckConsents() {
    // Without a banner, the categories known since setup are the result. UserNoResponse stays
    // false, so ConsentRunner treats them as an answer.
    if (!_cmpInfo.CmpNeededForRegion || !_platform.ShouldShowBanner())
        co_return ConsentInfo::Result{.CmpRequired = _cmpInfo.CmpNeededForRegion,
                                      .ConsentCategories = _cmpInfo.InitialCmpData.ConsentCategories};
    _attribution.SendEvent("CMP_Shown");
    const auto answer = co_await ObserveFirstCmpChoiceOrRejectAll();
    _attribution.SendEvent("CMP_Selected", {{"Result", answer.CmpChoice}});
    co_return Describe(answer);
}

Kiln::Stream<ConsentInfo::Result> CmpPrompt::ShowCmpFromSettings() {
    return _platform.LoadPreferenceCenter().First().Map(
        [this](const CmpResult& answer) { return Describe(answer); });
}

Kiln::Task<CmpResult> CmpPrompt::ObserveFirstCmpChoiceOrRejectAll() {
    const auto answers = _platform.LoadBanner();
    // Any input restarts the timeout, because the player may still be reading.
    const auto silence =
        Kiln::Input::Current().Used.StartWith(true).Debounce(CmpChoiceWaitDuration).Do([this](bool) {
            Debug::LogWarning("[Consents] CMP choice timed out without a confirmed selection; applying "
                              "reject-all default");
            _platform.CloseBanner();
        });
    const auto givenUp = Kiln::Merge<bool>(silence, _platform.OnPagesClosed());
    const auto refusal = givenUp.Map([](bool) { return CreateRejectAllCmpResult(); });
    // Only the first result counts, so a closing page can't override a choice that has already
    // arrived.
    return Kiln::FirstOf(Kiln::Merge<CmpResult>(answers, refusal));
}

CmpResult CmpPrompt::CreateRejectAllCmpResult() {
    // The status is None and not NoInteraction, so Describe reports an answer and ConsentRunner
    // can save this refusal.
    return {CmpAnalyticsStatus::None,
            {{ConsentType::AdStorage, false},
             {ConsentType::AnalyticsStorage, false},
             {ConsentType::AdUserData, false},
             {ConsentType::AdPersonalization, false},
             {ConsentType::DoNotSell, true}}};
}

ConsentInfo::Result CmpPrompt::Describe(const CmpResult& answer) const {
    return {.CmpRequired = _cmpInfo.CmpNeededForRegion,
            .UserNoResponse = answer.CmpChoice == CmpAnalyticsStatus::NoInteraction,
            .ConsentCategories = answer.ConsentCategories};
}

} // namespace Quorvel::Tillwick
