/*
 * Answers questions about bundle priorities from a list of rows that is filtered once, in the
 * constructor, and not changed afterwards. The pointers from TryGetRow therefore stay valid as
 * long as this object does. A bundle without a row counts as not Always and gets its own pool.
 */
#include "ORBSDK.ContentManagement/bundles/BundlePrioritySettings.h"

#include "ORBSDK.ContentManagement/assets/ResourcesRuntimeService.h"

#include <algorithm>

namespace Quorvel {

BundlePrioritySettings::BundlePrioritySettings(const std::vector<BundlePriorityRow>& rows) {
    for (const auto& row : rows)
        if (!row.ManifestKey.empty() && !TryGetRow(row.ManifestKey)) _rows.push_back(row);
}

const BundlePriorityRow* BundlePrioritySettings::TryGetRow(const std::string& manifestKey) const {
    const auto found = std::ranges::find(_rows, manifestKey, &BundlePriorityRow::ManifestKey);
    return found == _rows.end() ? nullptr : &*found;
}

bool BundlePrioritySettings::IsAlways(const std::string& manifestKey) const {
    const auto* row = TryGetRow(manifestKey);
    return row && row->Priority == BundlesManifestPriority::Always;
}

std::vector<std::string> BundlePrioritySettings::AlwaysKeys() const {
    std::vector<std::string> keys;
    for (const auto& row : _rows)
        if (IsAlways(row.ManifestKey)) keys.push_back(row.ManifestKey);
    return keys;
}

// A row "Shop" with Always and Uniform gives "__u", but with ByRequest and Uniform it gives
// "Shop". IsAlways is asked first, as it also ensures that the row exists.
std::string BundlePrioritySettings::PoolKeyOf(const std::string& manifestKey) const {
    return IsAlways(manifestKey) && TryGetRow(manifestKey)->Uniform
               ? ResourcesRuntimeService::UniformContainerKey
               : manifestKey;
}

} // namespace Quorvel
