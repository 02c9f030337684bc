/*
 * Draws one crop's card and redraws it from the streams of its CardData. Init stores the card and
 * then subscribes the drawing methods: ShowAchieved picks back and frame by the last completed
 * level, ShowPieces rebuilds the puzzle when the highest level or the number of pieces changes,
 * and the others show the calendar month and the bonus. Pieces and shine both get their position,
 * size and rotation from PutOnPlace. Init must run before the shine is moved, because MoveShineTo
 * reads the stored card.
 */
#include "Tillwick.Game/cards/CardManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <set>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CardManager> listed;

void CardManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CardManager>(info)
        .Field("Background", &CardManager::_background)
        .Field("Foreground", &CardManager::_foreground)
        .Field("IngredientImage", &CardManager::_ingredientImage)
        .Field("BgMask", &CardManager::_bgMask)
        .Field("FgMask", &CardManager::_fgMask)
        .Field("Piece", &CardManager::_piece)
        .Field("PieceColours", &CardManager::_pieceColours)
        .Field("Grid", &CardManager::_grid)
        .Field("MonthUnlocked", &CardManager::_monthUnlocked)
        .Field("MonthUnlockedText", &CardManager::_monthUnlockedText)
        .Field("PuzzlePiecesUnlockedText", &CardManager::_puzzlePiecesUnlockedText)
        .Field("BonusAmount", &CardManager::_bonusAmount)
        .Field("Shine", &CardManager::_shine)
        .Member("IsLocked", &CardManager::IsLocked)
        .Member("ShownCurrentLevel", &CardManager::ShownCurrentLevel)
        .Member("UnlockedPieceCount", &CardManager::UnlockedPieceCount);
}

void CardManager::Init(const CardData& card) {
    // Set before the subscriptions, whose callbacks read it and can run as soon as they subscribe.
    // Only a pointer is kept, so the card must live as long as they do.
    _card = &card;
    _ingredientImage->SetPicture({card.IngredientName});
    ShownCurrentLevel = card.CurrentCardLevel;
    UnlockedPieceCount = card.UnlockedPieces.Count();
    auto& object = Object();
    object.Add(card.AchievedLevel.Subscribe([this](CardLevel level) { ShowAchieved(level); }));
    // The count is dropped from the result: it is here to trigger a redraw when a piece arrives
    // without a change of level. ShowPieces reads the pieces themselves from _card.
    object.Add(Kiln::CombineLatest(ShownCurrentLevel, UnlockedPieceCount, [](CardLevel level, std::size_t) {
                   return level;
               }).Subscribe([this](CardLevel level) { ShowPieces(level); }));
    // Once a piece is found the month becomes 0, which hides the label whatever the calendar says.
    object.Add(Kiln::CombineLatest(IsLocked(), _daily->NextMonthWith(card.IngredientName),
                                   [](bool isLocked, int month) { return isLocked ? month : 0; })
                   .Subscribe([this](int month) { SetMonthlyUnlocked(month); }));
    // Both values only say when to recalculate. PlatinumLevels is needed because repeated Platinum
    // pictures raise the count while the level stays the same.
    object.Add(Kiln::CombineLatest(card.AchievedLevel, card.PlatinumLevels, [this](CardLevel, int) {
                   return _gacha->BonusPercentage(*_card);
               }).Subscribe([this](std::int64_t percent) { SetupBadge(percent); }));
}

Kiln::Stream<bool> CardManager::IsLocked() const {
    return Kiln::CombineLatest(
        ShownCurrentLevel, UnlockedPieceCount,
        [](CardLevel level, std::size_t pieces) { return level == CardLevel::Locked && pieces == 0; });
}

void CardManager::ShowAchieved(CardLevel level) {
    _background->SetPicture(PictureOf("back", level));
    _foreground->SetPicture(PictureOf("frame", level));
}

// Gives names such as "cards/back-silver". The suffixes are indexed by the value of the level, so
// they must stay in the order of CardLevel, with one entry for each level.
Kiln::Picture CardManager::PictureOf(const char* part, CardLevel level) {
    constexpr const char* looks[] = {"-locked", "-bronze", "-silver", "-gold", "-platinum"};
    return {std::string("cards/") + part + looks[static_cast<std::size_t>(level)]};
}

// Shows the found pieces of a known crop behind it, and the missing pieces of an unknown crop in front of it.
void CardManager::ShowPieces(CardLevel level) {
    const bool isKnown = level != CardLevel::Locked;
    const int side = _gacha->cardGridSize(level);
    const std::set<int> found(_card->UnlockedPieces.begin(), _card->UnlockedPieces.end());
    RXExt::DestroyAndNotifyChildren(*_bgMask);
    RXExt::DestroyAndNotifyChildren(*_fgMask);
    for (int position = 0; position < side * side; ++position) {
        // Keeps the found places of a known crop, but the missing places of an unknown one. With 2
        // of 9 places found, a known crop gets 2 pieces behind it and an unknown one 7 in front.
        if (found.contains(position) != isKnown) continue;
        auto& piece = _instantiator->Instantiate(_piece, isKnown ? *_bgMask : *_fgMask);
        // Raises an error if the list of colours has no entry for this level.
        piece.Get<Kiln::Image>()->SetColour(_pieceColours.at(static_cast<std::size_t>(level)));
        PutOnPlace(piece, position, side);
    }
    _bgMask->SetActive(isKnown && !found.empty()); // its dark background shows where pieces are missing
    const auto size = std::to_string(side);
    _grid->SetPicture({"cards/grid-" + size + "x" + size});
    _grid->Object().SetActive(!isKnown || !found.empty());
    _puzzlePiecesUnlockedText->Object().Parent()->SetActive(!found.empty());
    _puzzlePiecesUnlockedText->SetText(std::to_string(found.size()) + "/" + std::to_string(side * side));
}

void CardManager::SetMonthlyUnlocked(int month) const {
    _monthUnlocked->SetActive(month > 0);
    if (month > 0) _monthUnlockedText->SetText(_texts->Text(DailyLoginService::MonthNameKey(month)));
}

// With side 3 a cell is 80 wide. Position 2 is row 0, column 2, so it lies at x = 80 * (2 - 1) =
// 80 and y = 80, the top right corner. An even side has no middle cell: with side 4, index 0 lies
// at 60 * (0 - 1.5) = -90.
void CardManager::PutOnPlace(Kiln::SceneObject& object, int position, int side) {
    constexpr float width = 240; // of the whole picture
    const float cell = width / static_cast<float>(side);
    const int row = position / side;
    const int column = position % side;
    const auto fromMiddle = [&](int index) {
        return cell * (static_cast<float>(index) - static_cast<float>(side - 1) / 2);
    };
    // Rows are counted from the top down, hence the minus for y.
    object.transform.SetAnchoredPosition({fromMiddle(column), -fromMiddle(row)});
    object.transform.SetSizeDelta({cell * 4 / 3, cell * 4 / 3});         // with its knobs
    object.transform.SetLocalRotation((row + column) % 2 == 1 ? 90 : 0); // so that all knobs fit
}

void CardManager::SetupBadge(std::int64_t percent) {
    _bonusAmount->Object().Parent()->SetActive(percent > 0);
    _bonusAmount->SetText("+" + PlayerNumbers::Percent(percent));
}

const Kiln::Transform& CardManager::MoveShineTo(int position) {
    PutOnPlace(_shine->Object(), position, _gacha->cardGridSize(_card->CardLevels.Value()));
    return _shine->Object().transform;
}

void CardManager::Highlight(int position) {
    MoveShineTo(position);
    _shine->Play("Shine");
}

} // namespace Quorvel::Tillwick
