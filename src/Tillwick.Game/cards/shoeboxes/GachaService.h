#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/cards/shoeboxes/IGachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxOpening.h"
#include "Tillwick.Game/farm/crops/PlotData.h"

#include <array>
#include <optional>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class CardData;
class GameService;
class PlotDatas;
class PlotDatasFactory;

// Opens shoeboxes: draws a piece, adds it to its crop's card, and raises the card's level once the picture is
// complete. The cards are those of the main farm's crops, whichever farm is shown.
class GachaService : public IGachaService {
public:
    using Weights = std::vector<WeightedObject<std::string>>;
    using RarityWeights = std::array<double, 4>; // by PlotRarity

    static void Describe(Kiln::ClassInfo& info);
    GachaService(GameService& game, PlotDatasFactory& crops);

    // Whether a box would have a piece in it. The shop checks this before it takes any coins.
    bool HasPieces() const { return !AvailablePlotWeights().empty(); }
    // Opens a box from the player's stock, or one that was paid with coins.
    void OpenGachaBox();
    void OpenCoinShoebox();
    // Opens a golden box, which was paid with gems. Returns false if there was nothing in it.
    bool BuyUniquePiece();
    void GivePieceToCrop(const std::string& cropName, bool unique) override;

    // Publishing a piece here gives it to its card, before other subscribers are notified.
    const Kiln::Subject<UnlockPiece> UnlockedPieces;
    const Kiln::Stream<UnlockPiece> AddedPieces;
    const Kiln::Stream<UnlockPiece> DuplicatePieces;
    const Kiln::Subject<ShoeboxOpening> ShoeboxOpened;
    // Whether the player is watching a box being opened.
    Kiln::Property<bool> IsGachaSequenceInProgress{false};

    // The crops that a box can bring, each with its weight in the draw. The odds shown to players come from
    // these.
    Weights AvailablePlotWeights() const override;
    Weights AvailableGoldenPlotWeights() const;
    RarityWeights ShoeboxWeights() const { return ByRarity(AvailablePlotWeights()); }
    RarityWeights GoldenShoeboxWeights() const { return ByRarity(AvailableGoldenPlotWeights()); }
    PlotRarity RarityOf(const std::string& cropName) const;
    // Crops that boxes don't bring until the player has a piece of them from elsewhere.
    std::vector<std::string> DailyRewardCropsExcludeFromGacha;

    // Draws a piece without giving it. Returns nullopt if there is no crop to draw.
    std::optional<UnlockPiece> RandomizePiece(bool unique, std::string cropName = "") const;

    // How many pieces the picture of a level has on each side, and in all.
    int cardGridSize(CardLevel level) const;
    int cardGridMaxAmount(CardLevel level) const { return cardGridSize(level) * cardGridSize(level); }
    // By how many percent the card raises its crop's profit on the shown farm.
    std::int64_t BonusPercentage(const CardData& card) const;

    // The collection as a whole: the lowest level of all cards, and how many are ahead of it.
    Kiln::Property<CardLevel> CurrentCollectionLevel{CardLevel::Locked};
    Kiln::Property<int> CurrentPlatinumLevel{0};
    Kiln::Property<int> CurrentLevelIngredients{0};
    // How many cards are discovered, and how many have completed the picture of each level.
    Kiln::Property<int> UnlockedIngredients{0};
    Kiln::Property<int> BronzeIngredients{0};
    Kiln::Property<int> SilverIngredients{0};
    Kiln::Property<int> GoldIngredients{0};
    Kiln::Property<int> PlatinumIngredients{0};

private:
    void WatchCard(const CardData& card);
    void NewPlotFound(const CardData& card);
    void CountCards();
    void ExcludeUntouchedCrops();

    void AddPiece(const UnlockPiece& piece);
    void UpdateCardLevels(CardData& card) const;
    void PublishSpend(const std::string& detail) const;

    Weights Weigh(const std::array<int, 4>& weightOfRarity) const;
    RarityWeights ByRarity(const Weights& crops) const;
    std::vector<int> MissingPositions(const CardData& card) const;

    GameService& _game;
    const PlotDatas& _crops;
};

} // namespace Quorvel::Tillwick
