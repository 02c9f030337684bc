#pragma once

namespace Quorvel::Tillwick {

class Farm;

// Goes to the farm of the event that is on. False when there is none, or nothing left to win there.
bool GoToEvent(Farm& farm);
void GoHome(Farm& farm);

// Takes what was won at events that are over, or won completely.
void ClaimEvents(Farm& farm);
// The cheapest of the things that make all crops of the event's farm worth more.
void BuyEventBoost(Farm& farm);

} // namespace Quorvel::Tillwick
