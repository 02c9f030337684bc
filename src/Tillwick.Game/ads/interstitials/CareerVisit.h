#pragma once

#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

// What the player does between opening the farmer's career and leaving it. What opens over it belongs to it.
class CareerVisit {
public:
    void RecordClaim() { _hasCountedClaim |= _isActive; }
    // Answers whether the career was closed just now after a claim, which is an occasion for an ad.
    bool OnMenuChanged(MenuId previous, MenuId current);

private:
    bool _isActive = false;
    bool _hasCountedClaim = false;
};

} // namespace Quorvel::Tillwick
