#pragma once

namespace Quorvel::Tillwick {

class FarmScene;

// Goes to the farm of the event that is on. False when there is none, or nothing left to win there.
bool GoToEvent(FarmScene& farm);
void GoHome(FarmScene& farm);

// Takes what was won at events that are over, or won completely.
void ClaimEvents(FarmScene& farm);
// The cheapest of the things that make all crops of the event's farm worth more.
void BuyEventBoost(FarmScene& farm);

} // namespace Quorvel::Tillwick
