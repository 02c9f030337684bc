#pragma once

#include "Kiln/json/Json.h"
#include "Kiln/streams/Collection.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/cards/CardLevel.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class PlotDatas;

// The card of one crop: a picture whose pieces the player collects, level by level.
class CardData {
public:
    using List = std::vector<std::shared_ptr<CardData>>;

    explicit CardData(std::string ingredientName = "Carrots");
    // Creates a card with this progress.
    CardData(std::string ingredientName, CardLevel level, int platinumLevels, const std::vector<int>& pieces);
    CardData(const CardData&) = delete;
    CardData& operator=(const CardData&) = delete;

    // The level of the last complete picture.
    Kiln::ReadOnlyProperty<CardLevel> AchievedLevel;
    // The level of the picture in progress. Each change starts an empty picture.
    Kiln::Property<CardLevel> CardLevels{CardLevel::Locked};
    // The highest level that the card has had. It never falls, and can be higher than CardLevels: see
    // UnlockInLocation.
    Kiln::Property<CardLevel> CurrentCardLevel{CardLevel::Locked};
    // The crop, which is the card's key.
    std::string IngredientName;
    // How many Platinum pictures are complete.
    Kiln::Property<int> PlatinumLevels{0};
    // The places of the pieces collected for the picture in progress, row by row from the top left.
    Kiln::Collection<int> UnlockedPieces;

    // Discovers the crop if it is still unknown, and so begins its Bronze picture.
    void Discover();
    // Begins the picture of the next level, because the current one is complete. Platinum pictures repeat,
    // and are counted.
    void LevelUp();
    // Adds levels that are a reward. The pieces collected so far stay: no picture has fewer places for them
    // than the one before.
    void AddCardLevels(int levels);
    // Marks the crops that the shown farm unlocks from the start as discovered, even if their pictures are
    // incomplete. Called for the player's cards when a farm is set up.
    static void UnlockInLocation(const List& cards, const PlotDatas& location);

    // The player's card of a crop. If there is none, Of raises a KeyError and Find returns null.
    static const std::shared_ptr<CardData>& Of(const Kiln::Collection<std::shared_ptr<CardData>>& cards,
                                               const std::string& cropName);
    static const CardData* Find(const Kiln::Collection<std::shared_ptr<CardData>>& cards,
                                const std::string& cropName);
    // The player's cards as JSON for the save.
    static Kiln::Json ToJSON(const Kiln::Collection<std::shared_ptr<CardData>>& cards);
    // Reads a saved card. Invalid values are replaced by those of a new card.
    static std::shared_ptr<CardData> parseCardData(const Kiln::Json& json);
    // The saved cards of the crops that exist, followed by new ones for the crops without a card.
    static List parseCurrent(const PlotDatas& plots, const Kiln::Json& json);
    // A new card for each crop.
    static List createDatas(const PlotDatas& plots);

private:
    static List parseCurrentFromJson(const PlotDatas& plots, const Kiln::Json& json);
    static List createNonExisting(const List& cards, const PlotDatas& plots);

    Kiln::Subscription _levelChanges;
};

} // namespace Quorvel::Tillwick
