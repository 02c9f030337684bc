#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class GameService;

// Tells the tutorial whether the player has the coins for what it is about to show.
class CanAffordContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameService& game) { _game = &game; }
    static constexpr auto Injection = &CanAffordContext::Init;

    Kiln::Stream<bool> CanAffordUnlock() const; // of the plot on this position
    Kiln::Stream<bool> CanAffordCarrotAutomator() const;

    int PlotNumber = 1;

private:
    Kiln::Stream<bool> HasCoins(BigDouble price) const;

    const GameService* _game = nullptr;
};

} // namespace Quorvel::Tillwick
