#pragma once

namespace Quorvel::Tillwick {

class Farm;

// Goes to the farm of the current event. Returns false if there is none, or nothing left to win there.
bool GoToEvent(Farm& farm);
void GoHome(Farm& farm);

// Claims the rewards of events that are over or completely won.
void ClaimEvents(Farm& farm);
// Buys the boost that makes all crops of the event's farm worth more.
void BuyEventBoost(Farm& farm);

} // namespace Quorvel::Tillwick
