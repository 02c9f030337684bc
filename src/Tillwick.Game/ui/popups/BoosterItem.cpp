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
        item.Amount.Map([type = item.Type](int amount) { return RewardAmountText(type, amount); }));
}

std::string BoosterItem::RewardAmountText(RewardType type, int amount) {
    const std::string number = std::to_string(amount);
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
