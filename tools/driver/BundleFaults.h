#pragma once

#include "ORBSDK.ContentManagement/bundles/IContentLoadFaults.h"

namespace Driver {

enum class BundleTrouble {
    None,
    Slow,   // each takes some seconds more
    NoLoad, // no new one comes
};

// Stands in the game instead of the faults that players never have.
class BundleFaults : public Quorvel::IContentLoadFaults {
public:
    BundleTrouble Trouble = BundleTrouble::None; // from now on

    int ExtraLoadDelayMs() const override { return Trouble == BundleTrouble::Slow ? 3000 : 0; }
    bool ShouldFailLoad(const std::string&) const override { return Trouble == BundleTrouble::NoLoad; }
};

} // namespace Driver
