#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

#include "Kiln/base/Error.h"

#include <algorithm>
#include <limits>

namespace Quorvel::Tillwick {

// Free upgrades come first. Prices can't be compared directly, because BigDouble finds 0 neither above nor
// below a price under 1.
static std::pair<std::int64_t, double> SortKey(const std::shared_ptr<UpgradeItem>& item) {
    if (item->price == 0) return {std::numeric_limits<std::int64_t>::min(), 0};
    return {item->price.exponent(), item->price.numerator()};
}

UpgradeCatalog::UpgradeCatalog(UpgradeItems items) : levels(std::move(items)) {
    std::ranges::stable_sort(levels, {}, SortKey);
    for (const auto& item : levels) {
        if (IdToItem.Find(item->id)) throw Kiln::KeyError("There are two upgrades " + item->id + ".");
        IdToItem.Set(item->id, item);
    }
}

} // namespace Quorvel::Tillwick
