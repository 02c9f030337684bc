#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/cards/CardLevel.h"

#include <cstdint>

namespace Quorvel::Tillwick {

class CardData;
class GameSettings;

// By how many percent a crop's card raises its profit on the main farm.
std::int64_t BonusPercentage(CardLevel achieved, int platinumLevels, const GameSettings& settings);

// The bonus as a factor on the profit. Only whole hundreds of percent count.
Kiln::Stream<std::int64_t> ProfitFactor(const CardData& card, const GameSettings& settings);

} // namespace Quorvel::Tillwick
