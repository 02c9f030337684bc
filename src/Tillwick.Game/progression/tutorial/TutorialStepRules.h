#pragma once

#include "Kiln/streams/Stream.h"

#include <cstdint>
#include <string>

namespace Quorvel::Tillwick {

// The goals that lead a new player through the game, in order.
enum class TutorialStep {
    unlock_carrots,
    collect_coins_1,
    enter_planting_mode,
    plant_carrots,
    exit_planting_mode,
    unlock_cows,
    collect_coins2,
    automate_carrots,
    cloud,
    unlock_strawberries,
    sun,
    unlock_blueberries,
    harvest,
    completed,
};

// As it is saved and counted.
constexpr std::int32_t NumberOf(TutorialStep step) { return static_cast<std::int32_t>(step); }

// What a saved step means to this version of the game, and to the reports.
class TutorialStepRules {
public:
    static constexpr std::int32_t ThirteenStepSaveFileVersion = 44; // the first with today's numbers
    static constexpr std::int32_t NotStartedStep = -1;
    static constexpr std::int32_t LegacyFirstShiftedStep = 3;
    static constexpr std::int32_t InsertedStepCount = 2;
    static constexpr std::int32_t LegacyCompletedStep = 11;
    static constexpr std::int32_t LegacyHighestSavedStep = 12;
    static constexpr const char* UnknownStageName = "unknown";

    // Today's number of a step that was saved when there were eleven.
    static std::int32_t MigrateLegacyStep(std::int32_t step);
    // The step to go on with when the game was closed in the middle of one.
    static std::int32_t RestoreInterruptedStep(std::int32_t step);

    // Reports keep the old numbers: the steps that came later are 2.1 to 2.3.
    static std::string AnalyticsStage(std::int32_t step);
    static std::string AnalyticsStageName(std::int32_t step);
};

// Values above everything seen before. The first one only sets the mark.
Kiln::Stream<std::int32_t> WhereNewHigh(const Kiln::Stream<std::int32_t>& progress);

} // namespace Quorvel::Tillwick
