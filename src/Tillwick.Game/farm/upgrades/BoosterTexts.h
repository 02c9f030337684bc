#pragma once

#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <string>

namespace Quorvel::Tillwick {

// The texts that players read about boosters.
class BoosterTexts {
public:
    explicit BoosterTexts(const ILocalizationService& texts) : _texts(texts) {}

    std::string getTitle(const UpgradeItem& item) const;
    std::string getText(const UpgradeItem& item) const;
    std::string plotTitle(const std::string& plot, const Booster& booster) const;
    std::string plotText(const std::string& plot, const Booster& booster) const;
    std::string globalTitle(const Booster& booster) const;
    std::string globalText(const Booster& booster) const;
    // The name of the picture behind an upgrade.
    static std::string upgradeBgName(const UpgradeItem& item);

    // The text of the banner after a purchase.
    std::string itemBought(const Booster& booster) const;
    // The text of the banner after a milestone.
    std::string levelUpText(BoosterType type, float multiplier) const;

    // "25" for 0.75 and "20" for 1.2.
    static std::string toDiscountPercentage(float multiplier);
    static std::string seedBoostPercentage(float multiplier);

private:
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
