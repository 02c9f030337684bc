/*
 * Connects a tile to one boost: Init makes the tile's two values follow the boost's properties, so
 * they change with it. The amount passes through RewardAmountText on the way.
 */
#include "Tillwick.Game/ui/popups/BoosterItem.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<BoosterItem> listed;

void BoosterItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BoosterItem>(info)
        .Member("Active", &BoosterItem::Active)
        .Member("RewardAmount", &BoosterItem::RewardAmount);
}

void BoosterItem::Init(const BoosterDataItem& item) {
    Active.Follow(item.Active);
    RewardAmount.Follow(
        item.Amount.Map([type = item.Type](float amount) { return RewardAmountText(type, amount); }));
}

std::string BoosterItem::RewardAmountText(RewardType type, float amount) {
    const std::string number = PlayerNumbers::Amount(amount);
    // 4.2 for the sun gives "4.2X", and 2 for the crop selection gives "+2".
    switch (type) {
    case RewardType::addToSunMultiplier:
    case RewardType::addToCloudMultiplier:
        return PlayerNumbers::Factor(amount);
    case RewardType::addToCropSelection:
        return "+" + number;
    default:
        return number;
    }
}

} // namespace Quorvel::Tillwick
