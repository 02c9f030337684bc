/*
 * Keeps the level, platinum count and pieces of each crop's card, and converts them to JSON and
 * back. CardLevels is the level in progress, and AchievedLevel is derived from it and
 * PlatinumLevels. Each notification of CardLevels clears the pieces, so pieces must be added after
 * a level is set. Loading drops the cards of unknown crops and creates cards for crops that have
 * none, so the list covers the crops in PlotDatas.
 */
#include "Tillwick.Game/cards/CardData.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Kiln/json/JsonTable.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"

#include <algorithm>
#include <limits>
#include <set>

namespace Quorvel::Tillwick {

namespace {

CardLevel parseCardLevel(const Kiln::Json& name) {
    if (const auto level = RXExt::FindEnum<CardLevel>(name.Text())) return *level;
    throw Kiln::ArgumentError("There is no card level \"" + name.Text() + "\".");
}

std::vector<int> parseUnlockedPieces(const Kiln::Json& card) {
    using Limits = std::numeric_limits<int>;
    std::vector<int> pieces;
    if (!card.Has("Unlocked")) return pieces;
    const auto saved = JSONExtracting::asJSONObject(card, "Unlocked", Kiln::Json::Kind::Array);
    // Entries that aren't numbers are skipped. The clamp comes before the cast, because casting a
    // double outside the range of int is undefined: 3000000000 becomes 2147483647.
    for (const auto& piece : saved.Items())
        if (piece.IsNumber())
            pieces.push_back(
                static_cast<int>(std::clamp<double>(piece.Number(), Limits::min(), Limits::max())));
    return pieces;
}

} // namespace

CardData::CardData(std::string ingredientName) : IngredientName(std::move(ingredientName)) {
    // CurrentCardLevel never falls here, even if CardLevels does. The callback holds this, so a
    // card must keep its address; the lists share cards by pointer.
    _levelChanges = CardLevels.Subscribe([this](CardLevel level) {
        CurrentCardLevel.Set(std::max(level, CurrentCardLevel.Value()));
        UnlockedPieces.Clear();
    });
    // A card in progress at Platinum with 0 platinum levels has only achieved the level before it.
    // From 1 platinum level on, Platinum counts as achieved.
    AchievedLevel = CombineLatest(CardLevels, PlatinumLevels, [](CardLevel level, int platinumLevels) {
                        return platinumLevels < 1 ? CardLevelExt::Previous(level) : CardLevel::Platinum;
                    }).ToProperty();
}

CardData::CardData(std::string ingredientName, CardLevel level, int platinumLevels,
                   const std::vector<int>& pieces)
    : CardData(std::move(ingredientName)) {
    CardLevels.Set(level); // first, because it removes the pieces
    PlatinumLevels.Set(platinumLevels);
    for (const int piece : pieces)
        UnlockedPieces.Add(piece);
}

void CardData::Discover() { CardLevels.Set(std::max(CardLevel::Bronze, CardLevels.Value())); }

void CardData::LevelUp() {
    // Read before the change: the step from Gold to Platinum leaves PlatinumLevels alone, and only
    // a level-up that starts at Platinum adds 1.
    const auto level = CardLevels.Value();
    CardLevels.SetAndNotify(CardLevelExt::Next(level)); // removes the pieces even if the level stays the same
    if (level == CardLevel::Platinum) PlatinumLevels.Set(PlatinumLevels.Value() + 1);
}

void CardData::AddCardLevels(int levels) {
    for (int i = 0; i < levels; ++i) {
        // Must be copied before LevelUp empties UnlockedPieces. This way the pieces survive any
        // number of added levels. A count of zero or less changes nothing.
        const auto pieces = UnlockedPieces.Items();
        LevelUp();
        for (const int piece : pieces)
            UnlockedPieces.Add(piece);
    }
}

// Raises an error where Find returns null. The reference leads into the collection, so copy the
// pointer before the collection changes.
const std::shared_ptr<CardData>& CardData::Of(const Kiln::Collection<std::shared_ptr<CardData>>& cards,
                                              const std::string& cropName) {
    const auto card = std::ranges::find(cards, cropName, &CardData::IngredientName);
    if (card == cards.end()) throw Kiln::KeyError("No card for crop '" + cropName + "'");
    return *card;
}

const CardData* CardData::Find(const Kiln::Collection<std::shared_ptr<CardData>>& cards,
                               const std::string& cropName) {
    const auto card = std::ranges::find(cards, cropName, &CardData::IngredientName);
    return card == cards.end() ? nullptr : card->get();
}

// Raises only CurrentCardLevel. CardLevels stays as it is, and so do the pieces and AchievedLevel.
// ToJSON doesn't write CurrentCardLevel, so this raise isn't saved.
void CardData::UnlockInLocation(const List& cards, const PlotDatas& location) {
    for (const auto& card : cards)
        if (std::ranges::find(location.UnlockedInLocation, card->IngredientName) !=
            location.UnlockedInLocation.end())
            card->CurrentCardLevel.Set(std::max(CardLevel::Bronze, card->CurrentCardLevel.Value()));
}

Kiln::Json CardData::ToJSON(const Kiln::Collection<std::shared_ptr<CardData>>& cards) {
    Kiln::Json list(Kiln::Json::Kind::Array);
    for (const auto& card : cards) {
        auto entry = Kiln::Json::Object(
            {{"Name", card->IngredientName}, {"Level", Kiln::EnumText(card->CardLevels.Value())}});
        // Left out at 0, because parseCardData reads a missing count as 0.
        if (card->PlatinumLevels.Value() > 0) entry.Add("PlatinumLevel", card->PlatinumLevels.Value());
        entry.Add("Unlocked", Kiln::ToJson(card->UnlockedPieces.Items()));
        list.Add(std::move(entry));
    }
    return list;
}

std::shared_ptr<CardData> CardData::parseCardData(const Kiln::Json& json) {
    using namespace JSONExtracting;
    return std::make_shared<CardData>(
        asString(json, "Name", [] { return std::string("Unknown"); }),
        asCustom(json, "Level", parseCardLevel, [] { return CardLevel::Locked; }),
        asInt(json, "PlatinumLevel", [] { return 0; }), parseUnlockedPieces(json));
}

// Saved cards come first, in their saved order, and new ones follow. If a crop was saved twice,
// both cards stay, and Find and Of return the first.
CardData::List CardData::parseCurrent(const PlotDatas& plots, const Kiln::Json& json) {
    auto cards = parseCurrentFromJson(plots, json);
    const auto missing = createNonExisting(cards, plots);
    cards.insert(cards.end(), missing.begin(), missing.end());
    return cards;
}

CardData::List CardData::parseCurrentFromJson(const PlotDatas& plots, const Kiln::Json& json) {
    List cards;
    // A card saved without a name is parsed as "Unknown", so it is dropped here unless a crop has
    // that name.
    for (const auto& saved : json.Items())
        if (auto card = parseCardData(saved); plots.NameToData.Find(card->IngredientName))
            cards.push_back(std::move(card));
    return cards;
}

CardData::List CardData::createNonExisting(const List& cards, const PlotDatas& plots) {
    std::set<std::string> crops;
    for (const auto& card : cards)
        crops.insert(card->IngredientName);
    List created;
    for (const auto& [name, _] : plots.NameToData)
        if (!crops.contains(name)) created.push_back(std::make_shared<CardData>(name));
    return created;
}

// With no existing cards to skip, each crop gets a new one.
CardData::List CardData::createDatas(const PlotDatas& plots) { return createNonExisting({}, plots); }

} // namespace Quorvel::Tillwick
