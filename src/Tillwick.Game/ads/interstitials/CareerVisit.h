#pragma once

#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

// A visit to the farmer's career, including the popups that open over it.
class CareerVisit {
public:
    void RecordClaim() { _hasCountedClaim |= _isActive; }
    // Returns whether the career has just been closed after a claim, which is an opportunity for an ad.
    bool OnMenuChanged(MenuId previous, MenuId current);

private:
    bool _isActive = false;
    bool _hasCountedClaim = false;
};

} // namespace Quorvel::Tillwick
