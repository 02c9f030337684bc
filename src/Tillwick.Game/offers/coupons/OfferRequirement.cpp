/*
 * Tests a requirement through two tables of functions keyed by its text: one reads a number from
 * the player, the other compares that number with the listed values. IsSupported must have
 * returned true before IsMetBy is called, because at() throws for a word that its table lacks.
 */
#include "Tillwick.Game/offers/coupons/OfferRequirement.h"

#include "Kiln/json/JsonTable.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

namespace {

using Values = std::vector<std::int32_t>;

// Negative while it isn't known.
const std::map<std::string, std::function<std::int32_t(const PlayerData&)>> facts = {
    {"player_level", [](const PlayerData& player) { return player.Level.Value(); }},
    {"purchases", [](const PlayerData& player) { return player.PurchasesMade.Value(); }},
    {"days_since_first_session", [](const PlayerData& player) { return player.DaysRetained.Value(); }},
};

// All but "in" read values.front(), so the list must hold at least one number. With an empty list
// "in" gives false.
const std::map<std::string, std::function<bool(std::int32_t, const Values&)>> operators = {
    {"=", [](std::int32_t fact, const Values& values) { return fact == values.front(); }},
    {"!=", [](std::int32_t fact, const Values& values) { return fact != values.front(); }},
    {">=", [](std::int32_t fact, const Values& values) { return fact >= values.front(); }},
    {"<=", [](std::int32_t fact, const Values& values) { return fact <= values.front(); }},
    {"in", [](std::int32_t fact, const Values& values) { return std::ranges::count(values, fact) > 0; }},
};

} // namespace

const Kiln::JsonTable<OfferRequirement>& OfferRequirement::JsonFields() {
    static const auto table = Kiln::JsonTable<OfferRequirement>()
                                  .Required("type", &OfferRequirement::Type)
                                  .Required("op", &OfferRequirement::Operator)
                                  .Required("values", &OfferRequirement::Values);
    return table;
}

bool OfferRequirement::IsSupported() const { return facts.contains(Type) && operators.contains(Operator); }

bool OfferRequirement::IsMetBy(const PlayerData& player) const {
    const auto fact = facts.at(Type)(player);
    // An unknown fact fails under every operator. Without the first test, a level of -1 would
    // satisfy "<=" with 5, or "!=" with 3.
    return fact >= 0 && operators.at(Operator)(fact, Values);
}

} // namespace Quorvel::Tillwick
