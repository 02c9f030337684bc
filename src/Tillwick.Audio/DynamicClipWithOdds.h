#pragma once

#include "Tillwick.Audio/DynamicClip.h"

namespace Quorvel {

// A sound that is heard only now and then.
class DynamicClipWithOdds : public DynamicClip {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Play() override;

    float odds = 0; // 1 is always
};

} // namespace Quorvel
