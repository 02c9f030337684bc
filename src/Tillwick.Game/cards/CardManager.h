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

// A crop's card: its picture in the frame of the level that was completed last, and over it the pieces for
// the next one. An unknown crop hides behind the pieces that are missing.
class CardManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const CardData& card);
    static constexpr auto Injection = &CardManager::Init;

    Kiln::Stream<bool> IsLocked() const; // nothing of it was found yet
    Kiln::ReadOnlyProperty<CardLevel> ShownCurrentLevel;
    Kiln::ReadOnlyProperty<std::size_t> UnlockedPieceCount;

    // A part of the card in the look of a level, such as "back" or "frame".
    static Kiln::Picture PictureOf(const char* part, CardLevel level);

    // Moves the shine to the place of a piece. Its transform tells where that lies on the card, and how the
    // piece is turned there.
    const Kiln::Transform& MoveShineTo(int position);
    // Lets the place of a piece shine.
    void Highlight(int position);

private:
    void ShowAchieved(CardLevel level);
    void ShowPieces(CardLevel level);
    void SetupBadge(std::int64_t percent);
    // A crop of the calendar tells its month until something of it was found.
    void SetMonthlyUnlocked(bool isLocked) const;
    // Puts something on its place in the picture, which has so many pieces on each side.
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
    Kiln::Ref<Kiln::SceneObject> _fgMask; // and those before it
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
