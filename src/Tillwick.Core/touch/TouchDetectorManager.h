#pragma once

#include "Tillwick.Core/touch/TouchDetector.h"
#include "Tillwick.Core/touch/Touchable.h"

namespace Quorvel {

// An area in front of everything that notices touches and lets them through to what lies beneath.
class TouchDetectorManager : public Touchable {
public:
    void Construct(TouchDetector* detector) { touchDetector = detector; }
    static constexpr auto Injection = &TouchDetectorManager::Construct;

    bool IsHit(Kiln::Vector2 local) override;

    TouchDetector* touchDetector = nullptr; // may be absent
};

} // namespace Quorvel
