#pragma once

#include <string>
#include <vector>

namespace Quorvel {

enum class BundlesManifestPriority {
    Always, // loaded when the game starts, and kept
    ByPriority,
    ByRequest,
};

struct BundlePriorityRow {
    std::string ManifestKey;
    BundlesManifestPriority Priority = BundlesManifestPriority::ByRequest;
    bool Uniform = false; // shares one pool with others; only for those that are always loaded
};

// Which bundles the game is never without. The others come when they are asked for.
class BundlePrioritySettings {
public:
    // The first row of a key counts, and rows without one don't.
    explicit BundlePrioritySettings(const std::vector<BundlePriorityRow>& rows);

    // Null when there is none.
    const BundlePriorityRow* TryGetRow(const std::string& manifestKey) const;
    bool IsAlways(const std::string& manifestKey) const;
    std::vector<std::string> AlwaysKeys() const;
    // The pool that the bundle's assets live in: one of its own, if it doesn't share one.
    std::string PoolKeyOf(const std::string& manifestKey) const;

private:
    std::vector<BundlePriorityRow> _rows;
};

} // namespace Quorvel
