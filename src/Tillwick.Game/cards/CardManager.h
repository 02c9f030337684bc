#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/motion/Animator.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/cards/CardLevel.h"

#include <vector>

namespace Quorvel::Tillwick {

class CardData;
class DailyLoginService;
class GachaService;
class ILocalizationService;

// A crop's card, in the frame of the last completed level. The pieces found for the next level lie behind the
// crop. An unknown crop is hidden by the pieces that are still missing.
class CardManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const CardData& card);
    static constexpr auto Injection = &CardManager::Init;

    Kiln::Stream<bool> IsLocked() const; // no piece was found yet
    Kiln::ReadOnlyProperty<CardLevel> ShownCurrentLevel;
    Kiln::ReadOnlyProperty<std::size_t> UnlockedPieceCount;

    // The picture of a part of the card, such as "back" or "frame", at a level.
    static Kiln::Picture PictureOf(const char* part, CardLevel level);

    // Moves the shine to the place of a piece. Returns its transform, which has the position and rotation of
    // the piece on the card.
    const Kiln::Transform& MoveShineTo(int position);
    // Plays the shine at the place of a piece.
    void Highlight(int position);

private:
    void ShowAchieved(CardLevel level);
    void ShowPieces(CardLevel level);
    void SetupBadge(std::int64_t percent);
    // Shows the month in which the calendar gives this crop, or nothing for 0.
    void SetMonthlyUnlocked(int month) const;
    // Puts an object at a position in the picture, which has this many pieces on each side.
    static void PutOnPlace(Kiln::SceneObject& object, int position, int side);

    const CardData* _card = nullptr;
    Kiln::Need<const GachaService> _gacha{*this};
    Kiln::Need<const DailyLoginService> _daily{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    Kiln::Ref<Kiln::Image> _background;
    Kiln::Ref<Kiln::Image> _foreground;
    Kiln::Ref<Kiln::Image> _ingredientImage;
    Kiln::Ref<Kiln::SceneObject> _bgMask; // holds the pieces behind the crop
    Kiln::Ref<Kiln::SceneObject> _fgMask; // holds the pieces in front of the crop
    ObjectTemplate _piece;
    std::vector<Kiln::Colour> _pieceColours; // by level
    Kiln::Ref<Kiln::Image> _grid;
    Kiln::Ref<Kiln::Text> _puzzlePiecesUnlockedText;
    Kiln::Ref<Kiln::SceneObject> _monthUnlocked;
    Kiln::Ref<Kiln::Text> _monthUnlockedText;
    Kiln::Ref<Kiln::Text> _bonusAmount;
    Kiln::Ref<Kiln::Animator> _shine;
};

} // namespace Quorvel::Tillwick
