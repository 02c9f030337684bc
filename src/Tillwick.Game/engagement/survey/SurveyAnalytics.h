#pragma once

#include <string>

namespace Quorvel::Tillwick {

class GameAnalytics;
class SegmentationService;

// One display of a survey, for reports.
struct SurveyExposure {
    std::string SurveyId;
    std::string LtvBucket; // the segment that the player was in
    std::string SurveyGroup;
};

namespace SurveyAnalyticsEvents {

constexpr const char* ShownEvent = "Survey_Popup_Shown";
constexpr const char* LinkClickedEvent = "Survey_Link_Clicked";
constexpr const char* DismissedEvent = "Survey_Popup_Dismissed";

// Players who have bought something get other questions.
inline const char* GroupFor(int purchases) { return purchases > 0 ? "Depositor" : "Non_Depositor"; }

} // namespace SurveyAnalyticsEvents

// Reports how players react to the survey.
class SurveyAnalytics {
public:
    SurveyAnalytics(GameAnalytics& analytics, const SegmentationService& segments)
        : _analytics(analytics), _segments(segments) {}

    std::string CurrentLtvBucket() const;
    void Track(const char* event, const SurveyExposure& exposure) const;

private:
    GameAnalytics& _analytics;
    const SegmentationService& _segments;
};

} // namespace Quorvel::Tillwick
