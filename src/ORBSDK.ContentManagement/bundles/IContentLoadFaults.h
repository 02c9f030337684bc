#pragma once

#include <string>

namespace Quorvel {

// What goes wrong with bundles, to see how the game takes it.
class IContentLoadFaults {
public:
    virtual ~IContentLoadFaults() = default;
    // Each load takes so much longer.
    virtual int ExtraLoadDelayMs() const = 0;
    virtual bool ShouldFailLoad(const std::string& manifestKey) const = 0;
};

class NoContentLoadFaults : public IContentLoadFaults {
public:
    int ExtraLoadDelayMs() const override { return 0; }
    bool ShouldFailLoad(const std::string&) const override { return false; }
};

} // namespace Quorvel
