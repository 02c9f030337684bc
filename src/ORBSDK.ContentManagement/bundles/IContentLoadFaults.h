#pragma once

#include <string>

namespace Quorvel {

// Makes bundles load slowly or not at all, to see how the game takes it.
class IContentLoadFaults {
public:
    virtual ~IContentLoadFaults() = default;
    virtual int ExtraLoadDelayMs() const = 0;
    virtual bool ShouldFailLoad(const std::string& manifestKey) const = 0;
};

class NoContentLoadFaults : public IContentLoadFaults {
public:
    int ExtraLoadDelayMs() const override { return 0; }
    bool ShouldFailLoad(const std::string&) const override { return false; }
};

} // namespace Quorvel
