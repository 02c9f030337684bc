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

// The step's number in saves.
constexpr std::int32_t NumberOf(TutorialStep step) { return static_cast<std::int32_t>(step); }

// Converts saved tutorial steps for this version of the game, and for reports.
class TutorialStepRules {
public:
    static constexpr std::int32_t ThirteenStepSaveFileVersion = 44; // first version with the present numbers
    static constexpr std::int32_t NotStartedStep = -1;
    static constexpr std::int32_t LegacyFirstShiftedStep = 3;
    static constexpr std::int32_t InsertedStepCount = 2;
    static constexpr std::int32_t LegacyCompletedStep = 11;
    static constexpr std::int32_t LegacyHighestSavedStep = 12;
    static constexpr const char* UnknownStageName = "unknown";

    // Returns the present number of a step from a save with eleven steps.
    static std::int32_t MigrateLegacyStep(std::int32_t step);
    // Returns the step to continue with after a restart, which ends the planting mode.
    static std::int32_t RestoreInterruptedStep(std::int32_t step);

    // Reports keep the old numbers, in which the three planting steps are 2.1 to 2.3.
    static std::string AnalyticsStage(std::int32_t step);
    static std::string AnalyticsStageName(std::int32_t step);
};

// Sends each value that is higher than all earlier ones, but never the first value.
Kiln::Stream<std::int32_t> WhereNewHigh(const Kiln::Stream<std::int32_t>& progress);

} // namespace Quorvel::Tillwick
