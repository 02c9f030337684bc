#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/player/AdPlacement.h"
#include "Tillwick.Game/farm/money/CurrencyType.h"
#include "Tillwick.Game/farm/money/IncomeType.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

// The kinds of goals. Tables call them by these names.
enum class PlayerGoalType {
    none,
    prestige,
    levelUp,
    currency,
    gachaPiece,
    gift,
    unlockPlot,
    chooseCrop,
    watchAd,
    plant,
    upgrade,
    objectClick,
    skip,
    completeAllEventGoals,
    unlockSpecificPlot,
    participateInEvent,
};

enum class CurrencyActionType { Gain, Spend, MultiplyGain, MultiplySpend };
enum class ClickTarget { Outhouse, Bird, Doghouse, Credits, Sounds, Music };

// What a goal asks for. It never changes: the player's progress is in PlayerGoalBaseState.
struct PlayerGoal {
    PlayerGoal(PlayerGoalType type, BigDouble amount) : Type(type), Amount(amount) {}
    virtual ~PlayerGoal() = default;

    // Replaces goals that can't be read, and kinds that the game no longer has.
    static const std::shared_ptr<const PlayerGoal> NOT_IMPLEMENTED;

    const PlayerGoalType Type;
    const BigDouble Amount;
};

// An amount of a currency to gain or spend. For the Multiply actions, it is a share of what the player has.
struct CurrencyGoal : PlayerGoal {
    using PlayerGoal::PlayerGoal;
    CurrencyActionType Action = CurrencyActionType::Gain;
    CurrencyType Currency = CurrencyType::Any;
    IncomeType Source = IncomeType::Any;
};

struct UnlockSpecificPlotGoal : PlayerGoal {
    using PlayerGoal::PlayerGoal;
    std::int32_t Plot = 1; // the farm position
};

// The target is a random number between MinTarget and MaxTarget, drawn when the goal is given.
struct RangeGoal : PlayerGoal {
    using PlayerGoal::PlayerGoal;
    std::int32_t MaxTarget = 0;
    std::int32_t MinTarget = 0;
};
struct PlantGoal : RangeGoal {
    using RangeGoal::RangeGoal;
};
struct UpgradeGoal : RangeGoal {
    using RangeGoal::RangeGoal;
    CurrencyType UpgradeCurrency = CurrencyType::Any;
};
struct ObjectClickGoal : RangeGoal {
    using RangeGoal::RangeGoal;
    Tillwick::ClickTarget ClickTarget = Tillwick::ClickTarget::Outhouse;
};

struct WatchAdGoal : PlayerGoal {
    using PlayerGoal::PlayerGoal;
    std::vector<AdPlacement> Placements;
};

} // namespace Quorvel::Tillwick
