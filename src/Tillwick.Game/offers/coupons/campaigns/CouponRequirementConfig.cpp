/*
 * Checks the requirement rows of a campaign and converts them to typed conditions. FindViolation
 * has to accept the list before ToRequirement gets a row from it. Both look words up in the same
 * two tables, so a new word added there is accepted and converted alike.
 */
#include "Tillwick.Game/offers/coupons/campaigns/CouponRequirementConfig.h"

#include "Kiln/base/Format.h"
#include "Kiln/json/Json.h"

#include <algorithm>
#include <map>

namespace Quorvel::Tillwick {

using Kiln::Format;
using Kiln::Json;

namespace {

// RequirementType::Segment has no word here, so a row can't ask for it.
const std::map<std::string, RequirementType> types = {
    {"player_level", RequirementType::PlayerLevel},
    {"purchases", RequirementType::Purchases},
    {"days_since_first_session", RequirementType::DaysSinceFirstSession}};

const std::map<std::string, RequirementOperator> operators = {{"=", RequirementOperator::Equal},
                                                              {"!=", RequirementOperator::NotEqual},
                                                              {">=", RequirementOperator::GreaterOrEqual},
                                                              {"<=", RequirementOperator::LessOrEqual},
                                                              {"in", RequirementOperator::In}};

// The match is exact, so case and spaces count; an unknown word gives nothing instead of throwing.
template <class T> std::optional<T> Find(const std::map<std::string, T>& words, const std::string& text) {
    const auto found = words.find(text);
    return found == words.end() ? std::nullopt : std::optional(found->second);
}

// A missing key gives empty text, which isn't in either table, so the row is reported as having an
// unknown type or op.
std::string TextOf(const Json& row, const char* key) {
    const auto* text = row.Find(key);
    return text ? text->Text() : "";
}

std::optional<std::string> FindRowViolation(const Json& row) {
    using namespace CouponRequirementConfig;
    // The order matters: keys are only looked up once the row is known to be an object, and the
    // first problem found is the one returned.
    if (!row.Is(Json::Kind::Object)) return "not an object";
    if (!TryParseType(TextOf(row, "type"))) return Format("unknown type '{0}'", TextOf(row, "type"));
    if (!TryParseOperator(TextOf(row, "op"))) return Format("unknown op '{0}'", TextOf(row, "op"));
    const auto* values = row.Find("values");
    // An empty list is refused because the operators other than In compare with the first value.
    if (!values || values->Items().empty()) return "values must be a non-empty array";
    if (!std::ranges::all_of(values->Items(),
                             [](const Json& value) { return value.Is(Json::Kind::Integer); }))
        return "values must hold integers only";
    return std::nullopt;
}

} // namespace

std::optional<RequirementType> CouponRequirementConfig::TryParseType(const std::string& text) {
    return Find(types, text);
}

std::optional<RequirementOperator> CouponRequirementConfig::TryParseOperator(const std::string& text) {
    return Find(operators, text);
}

// An empty array passes. The search stops at the first bad row and counts from 0: if the second
// row has the op "<", the result is "index 1: unknown op '<'".
std::optional<std::string> CouponRequirementConfig::FindViolation(const Json& rows) {
    if (!rows.Is(Json::Kind::Array)) return Format("requirements is {0}, expected an array", rows.KindName());
    for (std::size_t i = 0; i < rows.Items().size(); ++i)
        if (const auto problem = FindRowViolation(rows.Items()[i]))
            return Format("index {0}: ", i) + *problem;
    return std::nullopt;
}

OfferRequirement CouponRequirementConfig::ToRequirement(const Json& row) {
    // An unchecked row would make at() throw, or leave the null result of Find to be dereferenced
    // below.
    OfferRequirement requirement{types.at(TextOf(row, "type")), operators.at(TextOf(row, "op")), {}};
    // Integers are stored as text, so [2, 5] becomes "2" and "5".
    for (const auto& value : row.Find("values")->Items())
        requirement.Values.push_back(std::to_string(value.Integer()));
    return requirement;
}

} // namespace Quorvel::Tillwick
