#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Collection.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// The save's record of one survey: how often it was shown, and whether the player has opened its page.
struct SurveyHistory {
    std::int32_t DisplayCount = 0;
    std::int64_t FirstDisplayUtcTicks = 0; // 0 when it was never shown
    bool LinkClicked = false;

    static const SurveyHistory Empty;

    // Returns the history after one more display.
    SurveyHistory WithExposureCommitted(Kiln::DateTime now) const;
    SurveyHistory WithLinkClicked() const;

    friend bool operator==(const SurveyHistory&, const SurveyHistory&) = default;
};

// Reads and writes the histories of all surveys in the save.
class SurveyHistoryJson {
public:
    using Histories = Kiln::Dictionary<std::string, std::shared_ptr<const SurveyHistory>>;

    static Kiln::Json ToJSON(const Histories& histories);
    // A history that can't be read is logged and becomes empty.
    static Histories FromJSON(const Kiln::Json* json);
};

} // namespace Quorvel::Tillwick
