#include "Tillwick.Game/cards/CardData.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Game/farm/plots/PlotDatas.h"

#include <algorithm>
#include <limits>
#include <set>

namespace Quorvel::Tillwick {

namespace {

CardLevel parseCardLevel(const Kiln::Json& name) {
    if (const auto level = RXExt::FindEnum<CardLevel>(name.Text())) return *level;
    throw Kiln::ArgumentError("There is no card level \"" + name.Text() + "\".");
}

void parseUnlockedPieces(const Kiln::Json& json, const Kiln::Collection<int>& pieces) {
    using Limits = std::numeric_limits<int>;
    for (const auto& piece : json.Items())
        if (piece.IsNumber())
            pieces.Add(static_cast<int>(std::clamp<double>(piece.Number(), Limits::min(), Limits::max())));
}

} // namespace

CardData::CardData(std::string ingredientName) : IngredientName(std::move(ingredientName)) {
    _levelChanges = CardLevels.Subscribe([this](CardLevel level) {
        CurrentCardLevel.Set(std::max(level, CurrentCardLevel.Value()));
        UnlockedPieces.Clear();
    });
    AchievedLevel = CombineLatest(CardLevels, PlatinumLevels, [](CardLevel level, int platinumLevels) {
                        return platinumLevels < 1 ? CardLevelExt::Previous(level) : CardLevel::Platinum;
                    }).ToProperty();
}

void CardData::Discover() const { CardLevels.Set(std::max(CardLevel::Bronze, CardLevels.Value())); }

void CardData::LevelUp() const {
    const auto level = CardLevels.Value();
    CardLevels.SetAndNotify(CardLevelExt::Next(level)); // takes the pieces away even where it stays the same
    if (level == CardLevel::Platinum) PlatinumLevels.Set(PlatinumLevels.Value() + 1);
}

const std::shared_ptr<CardData>& CardData::Of(const Kiln::Collection<std::shared_ptr<CardData>>& cards,
                                              const std::string& cropName) {
    const auto card = std::ranges::find(cards, cropName, &CardData::IngredientName);
    if (card == cards.end()) throw Kiln::KeyError("No card for crop '" + cropName + "'");
    return *card;
}

void CardData::UnlockInLocation(const List& cards, const PlotDatas& location) {
    for (const auto& card : cards)
        if (std::ranges::find(location.UnlockedInLocation, card->IngredientName) !=
            location.UnlockedInLocation.end())
            card->CurrentCardLevel.Set(std::max(CardLevel::Bronze, card->CurrentCardLevel.Value()));
}

Kiln::Json CardData::ToJSON(const Kiln::Collection<std::shared_ptr<CardData>>& cards) {
    Kiln::Json list(Kiln::Json::Kind::Array);
    for (const auto& card : cards) {
        Kiln::Json entry(Kiln::Json::Kind::Object);
        entry.Add("Name", card->IngredientName);
        entry.Add("Level", Kiln::EnumText(card->CardLevels.Value()));
        if (card->PlatinumLevels.Value() > 0) entry.Add("PlatinumLevel", card->PlatinumLevels.Value());
        Kiln::Json pieces(Kiln::Json::Kind::Array);
        for (const int piece : card->UnlockedPieces)
            pieces.Add(piece);
        entry.Add("Unlocked", std::move(pieces));
        list.Add(std::move(entry));
    }
    return list;
}

std::shared_ptr<CardData> CardData::parseCardData(const Kiln::Json& json) {
    using namespace JSONExtracting;
    auto card = std::make_shared<CardData>(asString(json, "Name", [] { return std::string("Unknown"); }));
    card->CardLevels.Set(asCustom(json, "Level", parseCardLevel, [] { return CardLevel::Locked; }));
    card->PlatinumLevels.Set(asInt(json, "PlatinumLevel", [] { return 0; }));
    // After the level, whose change takes the pieces away.
    if (json.Has("Unlocked"))
        parseUnlockedPieces(asJSONObject(json, "Unlocked", Json::Kind::Array), card->UnlockedPieces);
    return card;
}

CardData::List CardData::parseCurrent(const PlotDatas& plots, const Kiln::Json& json) {
    auto cards = parseCurrentFromJson(plots, json);
    const auto missing = createNonExisting(cards, plots);
    cards.insert(cards.end(), missing.begin(), missing.end());
    return cards;
}

CardData::List CardData::parseCurrentFromJson(const PlotDatas& plots, const Kiln::Json& json) {
    List cards;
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

CardData::List CardData::createDatas(const PlotDatas& plots) { return createNonExisting({}, plots); }

} // namespace Quorvel::Tillwick
