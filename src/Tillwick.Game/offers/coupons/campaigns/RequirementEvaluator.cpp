/*
 * Judges a list of offer requirements against a player's facts. Evaluate combines the single
 * results, and EvaluateOne picks the fact by type and hands it to the number or text comparison.
 * Values arrive as text, so numbers are parsed at each comparison.
 */
#include "Tillwick.Game/offers/coupons/campaigns/RequirementEvaluator.h"

#include "Kiln/base/Text.h"

#include <algorithm>
#include <charconv>
#include <optional>

namespace Quorvel::Tillwick {

using enum RequirementOperator;
using enum RequirementResult;

namespace {

RequirementResult ToResult(bool passes) { return passes ? Pass : Fail; }

// Allows blanks around the number and one leading plus, which from_chars alone would reject, so "
// +7 " gives 7. The parse must use up the whole text: "7a", "3.5" and an empty text give nothing,
// and so does a number beyond 32 bits.
std::optional<std::int32_t> TryParseNumber(std::string_view text) {
    text = Kiln::Trim(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    std::int32_t number = 0;
    const auto* end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    return read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
}

bool HasNumericValues(const OfferRequirement& requirement) {
    return std::ranges::any_of(requirement.Values,
                               [](const auto& value) { return TryParseNumber(value).has_value(); });
}

bool IsSegmentOperator(RequirementOperator comparison) {
    return comparison == Equal || comparison == NotEqual || comparison == In;
}

RequirementResult CompareNumber(std::int32_t fact, const OfferRequirement& requirement) {
    const auto& values = requirement.Values;
    // A value that isn't a number parses to nothing, which equals no fact, so the other values
    // still count: fact 5 passes with "x" and "5".
    if (requirement.Operator == In)
        return ToResult(
            std::ranges::any_of(values, [fact](const auto& value) { return TryParseNumber(value) == fact; }));
    // Operators other than In use the first value only. EvaluateOne has already refused an empty
    // list, which front() depends on.
    const auto value = TryParseNumber(values.front());
    if (!value) return Fail;
    switch (requirement.Operator) {
    case Equal:
        return ToResult(fact == *value);
    case NotEqual:
        return ToResult(fact != *value);
    case GreaterOrEqual:
        return ToResult(fact >= *value);
    default:
        return ToResult(fact <= *value);
    }
}

RequirementResult CompareSegment(const std::string& fact, const OfferRequirement& requirement) {
    const auto& values = requirement.Values;
    if (requirement.Operator == In) return ToResult(std::ranges::count(values, fact) > 0);
    // Compares two booleans: for NotEqual, fact "a" and value "b" give false == false, which
    // passes.
    return ToResult((fact == values.front()) == (requirement.Operator == Equal));
}

} // namespace

RequirementResult RequirementEvaluator::Evaluate(const std::vector<OfferRequirement>& requirements,
                                                 const PlayerFacts& facts) {
    auto result = Pass;
    for (const auto& requirement : requirements) {
        const auto one = EvaluateOne(requirement, facts);
        if (one == Fail) return Fail;
        // The loop goes on after an Unknown because a later Fail outranks it: Unknown then Fail
        // gives Fail, Unknown then Pass stays Unknown.
        if (one == Unknown) result = Unknown;
    }
    return result;
}

// A requirement that nobody can meet fails even while the fact is unknown.
RequirementResult RequirementEvaluator::EvaluateOne(const OfferRequirement& requirement,
                                                    const PlayerFacts& facts) {
    if (requirement.Values.empty()) return Fail;
    switch (requirement.Type) {
    case RequirementType::PlayerLevel:
        return CompareNumber(facts.PlayerLevel, requirement);
    case RequirementType::Purchases:
        return CompareNumber(facts.Purchases, requirement);
    case RequirementType::Segment:
        if (!IsSegmentOperator(requirement.Operator)) return Fail;
        return facts.Segment.empty() ? Unknown : CompareSegment(facts.Segment, requirement);
    default:
        if (!HasNumericValues(requirement)) return Fail;
        return facts.DaysSinceFirstSession < 0 ? Unknown
                                               : CompareNumber(facts.DaysSinceFirstSession, requirement);
    }
}

} // namespace Quorvel::Tillwick
