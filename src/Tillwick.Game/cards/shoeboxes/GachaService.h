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

// Opens shoeboxes: draws a piece of some crop's card, puts it there, and raises the card once its picture is
// complete. Cards are those of the main farm's crops, whatever farm is shown.
class GachaService : public IGachaService {
public:
    using Weights = std::vector<WeightedObject<std::string>>;
    using RarityWeights = std::array<double, 4>; // by PlotRarity

    static void Describe(Kiln::ClassInfo& info);
    GachaService(GameService& game, PlotDatasFactory& crops);

    // Whether there is something in the next box. A shop asks before it takes the money.
    bool HasPieces() const { return !AvailablePlotWeights().empty(); }
    // A box of the player's stock, and one that was paid with coins.
    void OpenGachaBox();
    void OpenCoinShoebox();
    // A golden box, which was paid with gems. False when there was nothing in it.
    bool BuyUniquePiece();
    void GivePieceToCrop(const std::string& cropName, bool unique) override;

    // Every piece that a card gets is published here, whoever gives it. The card has it before anybody else
    // hears of it.
    const Kiln::Subject<UnlockPiece> UnlockedPieces;
    const Kiln::Stream<UnlockPiece> AddedPieces;
    const Kiln::Stream<UnlockPiece> DuplicatePieces;
    const Kiln::Subject<ShoeboxOpening> ShoeboxOpened;
    // As long as the player watches a box being opened.
    const Kiln::Property<bool> IsGachaSequenceInProgress{false};

    // The crops that a box can bring, each with its share of the draws: the odds that are shown are sums of
    // these.
    Weights AvailablePlotWeights() const override;
    Weights AvailableGoldenPlotWeights() const;
    RarityWeights ShoeboxWeights() const { return ByRarity(AvailablePlotWeights()); }
    RarityWeights GoldenShoeboxWeights() const { return ByRarity(AvailableGoldenPlotWeights()); }
    PlotRarity RarityOf(const std::string& cropName) const;
    // Crops that boxes don't bring before they have a piece from elsewhere.
    std::vector<std::string> DailyRewardCropsExcludeFromGacha;

    // A piece that would come next, without giving it. None when no crop is left to draw.
    std::optional<UnlockPiece> RandomizePiece(bool unique, std::string cropName = "") const;

    // How many pieces the picture of a level has on each side, and in all.
    int cardGridSize(CardLevel level) const;
    int cardGridMaxAmount(CardLevel level) const { return cardGridSize(level) * cardGridSize(level); }
    // By how many percent the card raises its crop's profit on the shown farm.
    std::int64_t BonusPercentage(const CardData& card) const;

    // The collection as a whole: the lowest level of all cards, and how many are ahead of it.
    const Kiln::Property<CardLevel> CurrentCollectionLevel{CardLevel::Locked};
    const Kiln::Property<int> CurrentPlatinumLevel{0};
    const Kiln::Property<int> CurrentLevelIngredients{0};
    // How many cards are discovered, and how many have completed each picture.
    const Kiln::Property<int> UnlockedIngredients{0};
    const Kiln::Property<int> BronzeIngredients{0};
    const Kiln::Property<int> SilverIngredients{0};
    const Kiln::Property<int> GoldIngredients{0};
    const Kiln::Property<int> PlatinumIngredients{0};

private:
    void WatchCard(const CardData& card);
    void NewPlotFound(const CardData& card);
    void CountCards();
    void ExcludeUntouchedCrops();

    void AddPiece(const UnlockPiece& piece);
    void UpdateCardLevels(const CardData& card) const;
    void PublishSpend(const std::string& detail) const;

    Weights Weigh(const std::array<int, 4>& weightOfRarity) const;
    RarityWeights ByRarity(const Weights& crops) const;
    std::vector<int> MissingPositions(const CardData& card) const;

    GameService& _game;
    const PlotDatas& _crops;
};

} // namespace Quorvel::Tillwick
