#pragma once

namespace Quorvel::Tillwick {

class CardData;
class GameSettings;

// By how many percent a crop's card raises its profit on the main farm.
int BonusPercentage(const CardData& card, const GameSettings& settings);

} // namespace Quorvel::Tillwick
