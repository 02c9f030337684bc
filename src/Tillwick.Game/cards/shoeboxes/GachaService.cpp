/*
 * Draws pieces for the player's crop cards, and keeps card levels and collection counts in step
 * with them. A draw picks a crop by weight and a position on its card, and is then published
 * through UnlockedPieces. The subscription made in the constructor adds the piece and raises the
 * level once the picture is full. Level changes in turn make a new crop available on the farm and
 * recount the collection. For boxes, the piece is published before ShoeboxOpened, so listeners to
 * the latter find it already on the card.
 */
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/cards/CardBonus.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotDatasFactory.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotState.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <limits>

namespace Quorvel::Tillwick {

static const Kiln::Listed<GachaService> listed;

void GachaService::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GachaService>(info)
        .Member("IsGachaSequenceInProgress", &GachaService::IsGachaSequenceInProgress)
        .Member("CurrentCollectionLevel", &GachaService::CurrentCollectionLevel)
        .Member("CurrentPlatinumLevel", &GachaService::CurrentPlatinumLevel)
        .Member("CurrentLevelIngredients", &GachaService::CurrentLevelIngredients)
        .Member("UnlockedIngredients", &GachaService::UnlockedIngredients)
        .Member("BronzeIngredients", &GachaService::BronzeIngredients)
        .Member("SilverIngredients", &GachaService::SilverIngredients)
        .Member("GoldIngredients", &GachaService::GoldIngredients)
        .Member("PlatinumIngredients", &GachaService::PlatinumIngredients)
        .Operation("OpenGachaBox", &GachaService::OpenGachaBox);
}

// AddedPieces and DuplicatePieces split UnlockedPieces by the same test, so a piece reaches
// exactly one of them.
GachaService::GachaService(GameService& game, PlotDatasFactory& crops)
    : AddedPieces(UnlockedPieces.Filter([](const UnlockPiece& piece) { return !piece.IsDuplicate(); })),
      DuplicatePieces(UnlockedPieces.Filter([](const UnlockPiece& piece) { return piece.IsDuplicate(); })),
      _game(game), _crops(*crops.Create(MainArguments::DEFAULT_ID)) {
    for (const auto& card : game.Player.CardDatas)
        UpdateCardLevels(*card); // changed settings may have made the picture smaller
    game.Farm->Add(AddedPieces.Subscribe([this](const UnlockPiece& piece) { AddPiece(piece); }));
    // Comes after the levels have been corrected, so that those corrections don't each cause a
    // recount. CountCards below does it once.
    for (const auto& card : game.Player.CardDatas)
        WatchCard(*card);
    CountCards();
    // The exclusions aren't rebuilt after each piece. A crop whose first piece was a gift joins
    // the boxes at the next change of the plot count or the next pause.
    const auto moments = Kiln::Merge(game.Plots.UnlockedPlots.Count().Map([](std::size_t) { return true; }),
                                     Kiln::Engine::Current().WhenPaused());
    game.Farm->Add(moments.Subscribe([this](bool) { ExcludeUntouchedCrops(); }));
}

// Opening

void GachaService::OpenGachaBox() {
    auto& boxes = _game.Player.UnopenedNormalGachaBoxes;
    const int before = boxes.Value();
    if (before <= 0) return;
    const auto piece = RandomizePiece(false);
    if (!piece) return; // the box is kept until there is something in it
    // Lowered before anything is published, so subscribers see the new stock. With 3 boxes, the
    // player has 2 by then, while ShoeboxOpened reports the 3 from before.
    boxes.Set(before - 1);
    PublishSpend("UnopenedNormalGachaBoxes");
    UnlockedPieces.Publish(*piece);
    ShoeboxOpened.Publish({ShoeboxOpeningType::Normal, before, *piece});
}

// The box was never in the stock, so the stock stays as it is, and no spend is published here.
void GachaService::OpenCoinShoebox() {
    const int before = _game.Player.UnopenedNormalGachaBoxes.Value();
    const auto piece = RandomizePiece(false);
    if (!piece) return;
    UnlockedPieces.Publish(*piece);
    ShoeboxOpened.Publish({ShoeboxOpeningType::Coin, before, *piece});
}

bool GachaService::BuyUniquePiece() {
    const int before = _game.Player.UnopenedNormalGachaBoxes.Value();
    const auto piece = RandomizePiece(true);
    // Returns before anything is published, so false tells the caller that the player got nothing.
    if (!piece) return false;
    UnlockedPieces.Publish(*piece);
    PublishSpend("UniquePiece");
    ShoeboxOpened.Publish({ShoeboxOpeningType::Golden, before, *piece});
    return true;
}

// Gives a piece without a box, so there is no spend and no ShoeboxOpened. SkipAnimation keeps the
// opening sequence away, and also the gems for a duplicate. The name mustn't be empty, because
// RandomizePiece would then choose a crop itself.
void GachaService::GivePieceToCrop(const std::string& cropName, bool unique) {
    auto piece = RandomizePiece(unique, cropName);
    if (!piece) return;
    piece->SkipAnimation = true;
    piece->DontRefreshCropImage = true;
    UnlockedPieces.Publish(*piece);
}

void GachaService::PublishSpend(const std::string& detail) const {
    _game.Funds.Spend.Publish(
        {.c = CurrencyType::Gacha, .price = 1, .spendDetail = detail, .spendType = "OpenGacha"});
}

// The draw

GachaService::Weights GachaService::AvailablePlotWeights() const {
    const auto& s = _game.settings;
    return Weigh({s.PieceWeightCommon, s.PieceWeightUncommon, s.PieceWeightRare, s.PieceWeightLegendary});
}

GachaService::Weights GachaService::AvailableGoldenPlotWeights() const {
    const auto& s = _game.settings;
    return Weigh({s.GoldenPieceWeightCommon, s.GoldenPieceWeightUncommon, s.GoldenPieceWeightRare,
                  s.GoldenPieceWeightLegendary});
}

// The weight applies to each crop, not to the rarity as a whole. With weights of 10 and 1, 20
// common and 5 legendary crops stand at 200 to 5. A weight of 0 keeps a rarity out of the draw.
GachaService::Weights GachaService::Weigh(const std::array<int, 4>& weightOfRarity) const {
    Weights crops;
    for (const auto& [name, crop] : _crops.NameToData) {
        const int weight = weightOfRarity.at(static_cast<std::size_t>(crop->Rarity));
        const auto& excluded = DailyRewardCropsExcludeFromGacha;
        if (weight > 0 && std::ranges::find(excluded, name) == excluded.end())
            crops.push_back({name, static_cast<double>(weight)});
    }
    return crops;
}

// Adds up just the crops that can be drawn, so the odds shift when a crop is excluded. A rarity
// without crops stays at 0.
GachaService::RarityWeights GachaService::ByRarity(const Weights& crops) const {
    RarityWeights sums{};
    for (const auto& [name, weight] : crops)
        sums.at(static_cast<std::size_t>(RarityOf(name))) += weight;
    return sums;
}

PlotRarity GachaService::RarityOf(const std::string& cropName) const {
    // The name must belong to a known crop, since the result of Find is used without a check.
    return (*_crops.NameToData.Find(cropName))->Rarity;
}

// Decides on a piece without changing the card; that happens when the caller publishes it. The
// result is empty if a crop had to be chosen and none was available.
std::optional<UnlockPiece> GachaService::RandomizePiece(bool unique, std::string cropName) const {
    if (cropName.empty()) {
        const auto crops = unique ? AvailableGoldenPlotWeights() : AvailablePlotWeights();
        if (crops.empty()) return {};
        cropName = WeightedObjecExt::AllotObject(crops);
    }
    const auto& card = *CardData::Of(_game.Player.CardDatas, cropName);
    auto& random = Kiln::Random::Shared();
    // A unique piece goes into a gap, while others can land anywhere. On a card of 9 positions
    // with 6 filled, a normal box brings a duplicate in 6 of 9 cases, unless GachaAlwaysFits is
    // set.
    const int position = unique || _game.settings.GachaAlwaysFits
                             ? random.PickFrom(MissingPositions(card))
                             : random.Next(0, cardGridMaxAmount(card.CardLevels.Value()));
    return UnlockPiece::For(card, position);
}

std::vector<int> GachaService::MissingPositions(const CardData& card) const {
    std::vector<int> missing;
    // Looks at the positions of the current grid, so saved positions beyond a grid that has become
    // smaller play no part.
    for (int position = 0; position < cardGridMaxAmount(card.CardLevels.Value()); ++position)
        if (!card.UnlockedPieces.Contains(position)) missing.push_back(position);
    return missing;
}

// Crops with GachaLocked stay out of the boxes until the player has a piece of them.
void GachaService::ExcludeUntouchedCrops() {
    // Built anew each time, so that crops that have received a piece since then drop out.
    DailyRewardCropsExcludeFromGacha.clear();
    for (const auto& card : _game.Player.CardDatas)
        if ((*_crops.NameToData.Find(card->IngredientName))->GachaLocked &&
            card->CardLevels.Value() == CardLevel::Locked && card->UnlockedPieces.Empty())
            DailyRewardCropsExcludeFromGacha.push_back(card->IngredientName);
}

// Cards

void GachaService::AddPiece(const UnlockPiece& piece) {
    auto& card = *CardData::Of(_game.Player.CardDatas, piece.IngredientName);
    card.UnlockedPieces.Add(piece.Position);
    const auto level = card.CardLevels.Value();
    Debuggable::debug(*this, Kiln::Format("Got a pieces for {0}_{1}{2} >= {3}", card.IngredientName,
                                          Kiln::EnumText(level), static_cast<int>(card.UnlockedPieces.Size()),
                                          cardGridMaxAmount(level)));
    UpdateCardLevels(card);
}

void GachaService::UpdateCardLevels(CardData& card) const {
    const int all = cardGridMaxAmount(card.CardLevels.Value());
    // Not a test for equality, because a smaller grid in the settings can leave a card with more
    // pieces than it needs, such as 9 where 4 are enough now. The level rises by one call of
    // LevelUp at most.
    if (static_cast<int>(card.UnlockedPieces.Size()) < all) return;
    card.LevelUp();
    Debuggable::debug(*this, "Got all the pieces for " + card.IngredientName + "_" +
                                 Kiln::EnumText(card.CardLevels.Value()) + ". Leveling up the plot");
}

// Returns the number of pieces along one side, not the total.
int GachaService::cardGridSize(CardLevel level) const {
    const auto& settings = _game.settings;
    switch (level) {
    case CardLevel::Locked:
        return settings.PuzzleWidthUnlock;
    case CardLevel::Bronze:
        return settings.PuzzleWidthBronze;
    case CardLevel::Silver:
        return settings.PuzzleWidthSilver;
    case CardLevel::Gold:
        return settings.PuzzleWidthGold;
    case CardLevel::Platinum:
        return settings.PuzzleWidthPlatinum;
    }
    throw Kiln::ArgumentError("Unknown Gridsize for: " + Kiln::EnumText(level));
}

std::int64_t GachaService::BonusPercentage(const CardData& card) const {
    if (!_game.IsMainLocation()) return 0;
    // The qualifier is needed: without it, the name would find this method instead of the free
    // function.
    return Tillwick::BonusPercentage(card.AchievedLevel.Value(), card.PlatinumLevels.Value(), _game.settings);
}

// The subscriptions keep a reference to the card, so it has to live as long as they do.
void GachaService::WatchCard(const CardData& card) {
    auto& farm = *_game.Farm;
    // Without a Skip, this also handles a card that is already at Bronze when the watch begins.
    // First ends it after one match.
    farm.Add(card.CardLevels.First([](CardLevel level) { return level == CardLevel::Bronze; })
                 .Subscribe([this, &card](CardLevel) { NewPlotFound(card); }));
    // Passes over the current value, so that a recount follows changes alone.
    farm.Add(card.CardLevels.Skip(1).Subscribe([this](CardLevel) { CountCards(); }));
    farm.Add(card.PlatinumLevels.Skip(1).Subscribe([this](int) { CountCards(); }));
}

// Makes a newly discovered crop available for its bed. The next season prefers it there, unless it is a
// default crop.
void GachaService::NewPlotFound(const CardData& card) {
    auto& player = _game.Player;
    const auto& name = card.IngredientName;
    // A crop that already has a state keeps it, as a new PlotState would replace what is saved
    // there.
    if (player.FarmState.Find(name)) return;
    player.FarmState.Set(name, std::make_shared<PlotState>());
    if (!_crops.isDefaultPlot(name)) player.NonDefaultPlotsDiscoveredThisSeason.push_back(name);
}

// Counts everything afresh instead of adjusting the old numbers, so it can be called after any
// change.
void GachaService::CountCards() {
    const auto& cards = _game.Player.CardDatas;
    const auto count = [&cards](auto test) {
        return static_cast<int>(std::ranges::count_if(cards, [&](const auto& card) { return test(*card); }));
    };
    const auto countFrom = [&count](CardLevel level) {
        return count([level](const CardData& card) { return card.CardLevels.Value() >= level; });
    };
    // Both start at the top, so that the cards can only lower them.
    auto lowest = CardLevel::Platinum;
    int lowestPlatinum = std::numeric_limits<int>::max();
    for (const auto& card : cards) {
        lowest = std::min(lowest, card->CardLevels.Value());
        lowestPlatinum = std::min(lowestPlatinum, card->PlatinumLevels.Value());
    }
    CurrentCollectionLevel.Set(lowest);
    // Platinum levels count for the collection once no card is below Platinum.
    CurrentPlatinumLevel.Set(lowest == CardLevel::Platinum ? lowestPlatinum : 0);
    // Counts the cards that are ahead of the lowest. Levels of Bronze, Bronze, Silver and Gold
    // give 2. A card with a platinum level counts even if its level is the lowest.
    CurrentLevelIngredients.Set(count([lowest](const CardData& card) {
        return card.CardLevels.Value() > lowest || card.PlatinumLevels.Value() > 0;
    }));
    UnlockedIngredients.Set(countFrom(CardLevel::Bronze));
    // A card's level names the picture that is being collected, so a finished bronze picture means
    // Silver or higher. Cards at Bronze, Silver and Gold give 3 unlocked, 2 bronze, 1 silver and 0
    // gold.
    BronzeIngredients.Set(countFrom(CardLevel::Silver));
    SilverIngredients.Set(countFrom(CardLevel::Gold));
    GoldIngredients.Set(countFrom(CardLevel::Platinum));
    // No level follows Platinum, so a finished platinum picture has to be read from AchievedLevel.
    PlatinumIngredients.Set(
        count([](const CardData& card) { return card.AchievedLevel.Value() == CardLevel::Platinum; }));
}

} // namespace Quorvel::Tillwick
