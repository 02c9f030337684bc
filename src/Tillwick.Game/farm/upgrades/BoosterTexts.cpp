/*
 * Builds the texts of boosters from a text key and an amount. The scope, plot or whole farm, and
 * the type choose the key through KeyPart, and Amount supplies the number in the form that suits
 * the type. A booster without texts for its scope falls back to the name of its type, after the
 * plot's name if it has one. Pictures, purchases and milestones have their own rules and don't use
 * KeyPart.
 */
#include "Tillwick.Game/farm/upgrades/BoosterTexts.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"

#include <cmath>
#include <optional>

namespace Quorvel::Tillwick {

namespace {

// The part of the text keys that stands for the booster, or nullopt if there are no texts for it.
std::optional<std::string> KeyPart(BoosterType type, bool isGlobal) {
    // Without a default case the compiler can warn when a new type is missing here. The return
    // after the switch only serves values outside the enum.
    switch (type) {
    case BoosterType::profit:
        return "Profit";
    case BoosterType::cutTime:
        return "CutTime";
    case BoosterType::seedBoost:
        return isGlobal ? std::optional("SeedBoost") : std::nullopt;
    case BoosterType::addToStack:
        return isGlobal ? std::nullopt : std::optional("AddToStack");
    case BoosterType::cutPrice:
        return isGlobal ? std::nullopt : std::optional("CutPrice");
    case BoosterType::unlockFarmer:
        // The text key uses another word than the enum, so the keys can't be derived from the
        // enum's names.
        return isGlobal ? std::nullopt : std::optional("UnlockAutomator");
    }
    return std::nullopt;
}

// Factors that cut something are shown as the part saved, so a price factor of 0.75 reads 25. A
// seed boost of 1.2 reads 20, and a profit factor of 3 stays 3.
Kiln::FormatValue Amount(const Booster& booster) {
    switch (booster.BoosterType) {
    case BoosterType::cutTime:
    case BoosterType::cutPrice:
        return BoosterTexts::toDiscountPercentage(booster.Multiplier);
    case BoosterType::seedBoost:
        return BoosterTexts::seedBoostPercentage(booster.Multiplier);
    default:
        return PlayerNumbers::Localized(booster.Multiplier);
    }
}

std::string Rounded(float percentage) {
    // The cast alone would cut off decimals: a seed boost of 1.3 gives slightly less than 30 as a
    // float and would read 29. In the default rounding mode an exact half goes to the even number,
    // so 12.5 becomes 12.
    return Kiln::NumberText(static_cast<int>(std::nearbyint(percentage)));
}

} // namespace

std::string BoosterTexts::getTitle(const UpgradeItem& item) const {
    return item.isGlobal ? globalTitle(item.booster) : plotTitle(_texts.Text(item.PlotKey()), item.booster);
}

std::string BoosterTexts::getText(const UpgradeItem& item) const {
    return item.isGlobal ? globalText(item.booster) : plotText(_texts.Text(item.PlotKey()), item.booster);
}

std::string BoosterTexts::plotTitle(const std::string& plot, const Booster& booster) const {
    const auto key = KeyPart(booster.BoosterType, false);
    return key ? _texts.Text("CODE.Booster.Plot." + *key + ".Title", {plot})
               : plot + " " + Kiln::EnumText(booster.BoosterType);
}

std::string BoosterTexts::plotText(const std::string& plot, const Booster& booster) const {
    const auto key = KeyPart(booster.BoosterType, false);
    return key ? _texts.Text("CODE.Booster.Plot." + *key + ".Text", {plot, Amount(booster)})
               : plot + " " + Kiln::EnumText(booster.BoosterType);
}

std::string BoosterTexts::globalTitle(const Booster& booster) const {
    const auto key = KeyPart(booster.BoosterType, true);
    return key ? _texts.Text("CODE.Booster.Global." + *key + ".Title") : Kiln::EnumText(booster.BoosterType);
}

std::string BoosterTexts::globalText(const Booster& booster) const {
    const auto key = KeyPart(booster.BoosterType, true);
    return key ? _texts.Text("CODE.Booster.Global." + *key + ".Text", {Amount(booster)})
               : Kiln::EnumText(booster.BoosterType);
}

std::string BoosterTexts::upgradeBgName(const UpgradeItem& item) {
    const auto type = item.booster.BoosterType;
    if (item.isGlobal) {
        if (type == BoosterType::seedBoost) return "SeedBoost";
        // Global types other than seedBoost and cutTime share one picture, even those for which
        // KeyPart has no global text.
        return type == BoosterType::cutTime ? "AllTimes" : "AllProfits";
    }
    switch (type) {
    case BoosterType::cutTime:
        return "CutTime";
    case BoosterType::addToStack:
        return "AddToStack";
    case BoosterType::seedBoost:
        return "SeedBoost";
    case BoosterType::cutPrice:
        return "CutPrice";
    case BoosterType::unlockFarmer:
        return "UnlockFarmer";
    default:
        return "ProfitX";
    }
}

std::string BoosterTexts::itemBought(const Booster& booster) const {
    const bool forSeeds = booster.Currency == BoosterCurrency::currencySeeds;
    return _texts.Text(forSeeds ? "CODE.Booster.Banner.SeedBought.Text"
                                : "CODE.Booster.Banner.GoldBought.Text");
}

std::string BoosterTexts::levelUpText(BoosterType type, float multiplier) const {
    if (type == BoosterType::profit)
        return _texts.Text("CODE.Milestones.Profit.Text", {Kiln::NumberText(multiplier, "0")});
    // Shows the share of the time that remains, not the share saved: 0.75 gives 75 here, while
    // Amount gives 25 for the same multiplier.
    return _texts.Text("CODE.Milestones.Cuttime.Text", {multiplier * 100});
}

// A multiplier above 1 gives a negative number, such as -50 for 1.5.
std::string BoosterTexts::toDiscountPercentage(float multiplier) { return Rounded((1 - multiplier) * 100); }

std::string BoosterTexts::seedBoostPercentage(float multiplier) { return Rounded((multiplier - 1) * 100); }

} // namespace Quorvel::Tillwick
