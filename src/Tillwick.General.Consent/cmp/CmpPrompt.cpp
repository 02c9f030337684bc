#include "Tillwick.General.Consent/cmp/CmpPrompt.h"

#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

static constexpr double CmpChoiceWaitSeconds = 120;

static const char* Summary(const ConsentCategories& answer) {
    const int granted =
        answer.AdStorage + answer.AnalyticsStorage + answer.AdUserData + answer.AdPersonalization;
    return granted == 4 ? "Full" : granted == 0 ? "None" : "Partial";
}

Kiln::Task<ConsentInfo::Result> CmpPrompt::CheckConsents(CmpInitializationData state) {
    ConsentInfo::Result result{.CmpRequired = state.CmpNeededForRegion, .Categories = state.InitialCmpData};
    if (!state.CmpNeededForRegion || !_platform.ShouldShowBanner()) co_return result;
    _attribution.SendEvent("CMP_Shown");
    result.Categories = co_await AskOnBanner();
    _attribution.SendEvent("CMP_Selected", {{"Result", Summary(*result.Categories)}});
    co_return result;
}

Kiln::Task<ConsentCategories> CmpPrompt::AskOnBanner() {
    try {
        const auto answer = Kiln::FirstOf(_platform.LoadBanner());
        co_return co_await Kiln::OrTimeout(answer, CmpChoiceWaitSeconds, Kiln::MainThread());
    } catch (const Kiln::TimeoutError&) {
        Debug::LogWarning("[Consents] CMP choice timed out without a confirmed selection; applying "
                          "reject-all default");
    }
    _platform.CloseBanner();
    co_return ConsentCategories{.DoNotSell = true};
}

} // namespace Quorvel::Tillwick
