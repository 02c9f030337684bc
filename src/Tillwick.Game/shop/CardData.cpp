/*
 * Builds the player's cards from JSON and matches them with the crops in PlotDatas. Saved cards
 * without a crop are dropped, and crops without a card get a new one, so the result of
 * parseCurrent covers every crop. Within a card, subscriptions derive the current and achieved
 * levels from CardLevels and PlatinumLevels, which is why the parser has to set its values in a
 * certain order.
 */
#include "Tillwick.Game/shop/CardData.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/JSONExtracting.h"
#include "Tillwick.Game/farm/PlotDatas.h"

#include <algorithm>
#include <limits>
#include <set>

namespace Quorvel::Tillwick {

CardData::CardData(std::string ingredientName) : IngredientName(std::move(ingredientName)) {
    // CurrentCardLevel only rises here, even if CardLevels falls. The pieces belong to the level
    // being collected, so a change of level empties them.
    _levelChanges = CardLevels.Subscribe([this](CardLevel level) {
        CurrentCardLevel.Set(std::max(level, CurrentCardLevel.Value()));
        UnlockedPieces.Clear();
    });
    // CardLevels is a step ahead of what the player has achieved. Once there is a platinum level,
    // the result is Platinum whatever CardLevels says.
    AchievedLevel = CombineLatest(CardLevels, PlatinumLevels, [](CardLevel level, int platinumLevels) {
                        return platinumLevels < 1 ? CardLevelExt::Previous(level) : CardLevel::Platinum;
                    }).ToProperty();
}

// Raises the cards of crops unlocked in the location to at least Bronze. A card at Silver stays
// there.
void CardData::UnlockInLocation(const List& cards, const PlotDatas& location) {
    for (const auto& card : cards)
        if (std::ranges::find(location.UnlockedInLocation, card->IngredientName) !=
            location.UnlockedInLocation.end())
            card->CurrentCardLevel.Set(std::max(CardLevel::Bronze, card->CurrentCardLevel.Value()));
}

std::shared_ptr<CardData> CardData::parseCardData(const Kiln::JSONObject& json) {
    using namespace JSONExtracting;
    // A card with the fallback name is dropped later by parseCurrentFromJson, unless a crop has
    // that name.
    auto card = std::make_shared<CardData>(asString(json, "Name", [] { return std::string("Unknown"); }));
    card->CardLevels.Set(asCustom(
        json, "Level", [](const Kiln::JSONObject& level) { return parseCardLevel(level.Text()); },
        [] { return CardLevel::Locked; }));
    card->PlatinumLevels.Set(asInt(json, "PlatinumLevel", [] { return 0; }));
    // After the level, whose change takes the pieces away.
    if (json.Has("Unlocked"))
        parseUnlockedPieces(asJSONObject(json, "Unlocked", JSONObject::Type::ARRAY), card->UnlockedPieces);
    return card;
}

CardLevel CardData::parseCardLevel(std::string_view name) {
    for (const auto level : CardLevelExt::AllLevels)
        if (Kiln::EnumText(level) == name) return level;
    throw Kiln::ArgumentError("There is no card level \"" + std::string(name) + "\".");
}

void CardData::parseUnlockedPieces(const Kiln::JSONObject& json, const Kiln::Collection<int>& target) {
    using Limits = std::numeric_limits<int>;
    // Skips entries that aren't numbers. The limits come before the cast, because casting a double
    // outside the range of int is undefined. So 1e12 becomes the largest int, and 2.9 becomes 2.
    for (const auto& piece : json.Items())
        if (piece.Is(Kiln::JSONObject::Type::NUMBER))
            target.Add(static_cast<int>(std::clamp<double>(piece.Number(), Limits::min(), Limits::max())));
}

CardData::List CardData::JSONCardDatas(const Kiln::JSONObject& json) {
    List cards;
    for (const auto& card : json.Items())
        cards.push_back(parseCardData(card));
    return cards;
}

CardData::List CardData::parseCurrentFromJson(const PlotDatas& plots, const Kiln::JSONObject& json) {
    auto cards = JSONCardDatas(json);
    std::erase_if(cards, [&](const auto& card) { return !plots.NameToData.Find(card->IngredientName); });
    return cards;
}

CardData::List CardData::parseCurrent(const PlotDatas& plots, const Kiln::JSONObject& json) {
    auto cards = parseCurrentFromJson(plots, json);
    const auto missing = createNonExisting(cards, plots);
    cards.insert(cards.end(), missing.begin(), missing.end());
    return cards;
}

std::shared_ptr<CardData> CardData::createData(const std::string& name, const PlotDatas& plots) {
    if (!plots.NameToData.Find(name)) throw Kiln::KeyError("There is no crop " + name + ".");
    return std::make_shared<CardData>(name);
}

// If the plots have corn and wheat and the list holds only corn, this returns one new card, for
// wheat.
CardData::List CardData::createNonExisting(const List& cards, const PlotDatas& plots) {
    std::set<std::string> existing;
    for (const auto& card : cards)
        existing.insert(card->IngredientName);
    List created;
    for (const auto& [name, _] : plots.NameToData)
        if (!existing.contains(name)) created.push_back(createData(name, plots));
    return created;
}

CardData::List CardData::createDatas(const PlotDatas& plots) { return createNonExisting({}, plots); }

} // namespace Quorvel::Tillwick
