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
    bool Uniform = false; // shares one pool with others; ignored unless the priority is Always
};

// Says which bundles are always loaded. The others are loaded on request.
class BundlePrioritySettings {
public:
    // Uses the first row of each key, and ignores rows without a key.
    explicit BundlePrioritySettings(const std::vector<BundlePriorityRow>& rows);

    // Null when there is none.
    const BundlePriorityRow* TryGetRow(const std::string& manifestKey) const;
    bool IsAlways(const std::string& manifestKey) const;
    std::vector<std::string> AlwaysKeys() const;
    // The pool for the bundle's assets: its own, unless it shares the uniform one.
    std::string PoolKeyOf(const std::string& manifestKey) const;

private:
    std::vector<BundlePriorityRow> _rows;
};

} // namespace Quorvel
