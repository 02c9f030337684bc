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
    // With what was collected of it already.
    CardData(std::string ingredientName, CardLevel level, int platinumLevels, const std::vector<int>& pieces);
    CardData(const CardData&) = delete;
    CardData& operator=(const CardData&) = delete;

    // The level of the last complete picture.
    Kiln::ReadOnlyProperty<CardLevel> AchievedLevel;
    // The level of the picture in progress. Each change starts an empty picture.
    Kiln::Property<CardLevel> CardLevels{CardLevel::Locked};
    // The highest level the card was seen at, which can be ahead of the picture; it never falls.
    Kiln::Property<CardLevel> CurrentCardLevel{CardLevel::Locked};
    // The crop, which is the card's key.
    std::string IngredientName;
    // How many Platinum pictures are complete.
    Kiln::Property<int> PlatinumLevels{0};
    // The places of the pieces collected for the picture in progress, row by row from the top left.
    Kiln::Collection<int> UnlockedPieces;

    // Begins the first picture of a crop that was unknown till now.
    void Discover() const;
    // The picture is complete: begins that of the next level. From Platinum on, the same one comes again and
    // is counted.
    void LevelUp() const;
    // A crop that the shown farm unlocks from the start counts as discovered, though its picture may be
    // incomplete. To be called for the player's cards when a farm is set up.
    static void UnlockInLocation(const List& cards, const PlotDatas& location);

    // The player's card of a crop. When there is none, Of raises a KeyError and Find answers with null.
    static const std::shared_ptr<CardData>& Of(const Kiln::Collection<std::shared_ptr<CardData>>& cards,
                                               const std::string& cropName);
    static const CardData* Find(const Kiln::Collection<std::shared_ptr<CardData>>& cards,
                                const std::string& cropName);
    // The player's cards as the save has them.
    static Kiln::Json ToJSON(const Kiln::Collection<std::shared_ptr<CardData>>& cards);
    // A saved card. Unfit values give those of a new one.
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
