#pragma once

#include <string>

namespace Quorvel {

// Faults to simulate when bundles load, to test the game.
class IContentLoadFaults {
public:
    virtual ~IContentLoadFaults() = default;
    // How much longer each load takes.
    virtual int ExtraLoadDelayMs() const = 0;
    virtual bool ShouldFailLoad(const std::string& manifestKey) const = 0;
};

class NoContentLoadFaults : public IContentLoadFaults {
public:
    int ExtraLoadDelayMs() const override { return 0; }
    bool ShouldFailLoad(const std::string&) const override { return false; }
};

} // namespace Quorvel
