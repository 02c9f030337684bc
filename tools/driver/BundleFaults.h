#pragma once

#include "ORBSDK.ContentManagement/bundles/IContentLoadFaults.h"

namespace Driver {

enum class BundleTrouble {
    None,
    Slow,   // bundles load some seconds longer
    NoLoad, // no new bundle loads
};

// Simulates faults of bundles. Players' games don't contain this.
class BundleFaults : public Quorvel::IContentLoadFaults {
public:
    BundleTrouble Trouble = BundleTrouble::None; // simulated from now on

    int ExtraLoadDelayMs() const override { return Trouble == BundleTrouble::Slow ? 3000 : 0; }
    bool ShouldFailLoad(const std::string&) const override { return Trouble == BundleTrouble::NoLoad; }
};

} // namespace Driver
