#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/engagement/survey/SurveyEligibility.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class AdConsentPolicyProvider;
class GameAnalytics;
class GameService;
class IMaxSdkAdapter;
class ISaveLoad;
class SegmentationService;
class UIState;
class WebPages;
struct SurveyDefinition;
struct SurveyRunState;

// Opens the survey's popup for those who may be asked, and keeps what they made of it.
class SurveyPresenter : public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    SurveyPresenter(const SurveyDefinition& survey, const GameService& game, UIState& uiState,
                    ISaveLoad& saveLoad, const AdConsentPolicyProvider& consent, const IMaxSdkAdapter& ads,
                    SurveyRunState& runState, GameAnalytics& analytics, const SegmentationService& segments,
                    const WebPages& pages);
    void Dispose() override { _subscriptions.End(); }

    SurveyEligibilityInput ReadEligibilityInput() const;
    void TryPresent();

    // The player sees the popup, which counts as asked.
    void CommitExposure();
    // What he answers.
    void ClickSurveyLink();
    void Dismiss();

private:
    bool IsPresenting() const;
    SurveyHistory ReadHistory() const;
    void SaveHistory(const SurveyHistory& history) const;
    void Track(const char* event) const;
    void Close() const;

    const SurveyDefinition& _survey;
    const GameService& _game;
    UIState& _uiState;
    ISaveLoad& _saveLoad;
    const AdConsentPolicyProvider& _consent;
    const IMaxSdkAdapter& _ads;
    SurveyRunState& _runState;
    GameAnalytics& _analytics;
    const SegmentationService& _segments;
    const WebPages& _pages;
    bool _isExposureCommitted = false; // of the popup that is open
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
