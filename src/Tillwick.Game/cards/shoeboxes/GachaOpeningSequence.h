#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Audio/DynamicClip.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxOpening.h"

#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

class CardData;
class CardManager;
class GachaService;
class GameService;
class ILocalizationService;

// Shows what was in a shoebox: the box bursts, a piece jumps out and takes its place on the crop's card. The
// player already has the piece, and loses nothing by skipping this or quitting. The animation calls the
// operations in their order.
class GachaOpeningSequence : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init();
    static constexpr auto Injection = &GachaOpeningSequence::Init;
    void OnEnabled() override;
    void OnDisabled() override;

    // Pauses for suspense, longer before something rare.
    void Wait();
    void PlayPieceSound();
    // Moves the piece from the middle of the card to its place there.
    void LayPieceDown() { Play(MovePiece()); }
    // Shows the piece on the card, and what it has brought.
    void ShowEndState();
    // If the card has reached a new level, shows the next picture.
    void ShowNewLevel();
    // Handles a tap: skips to the end, or closes the sequence if it has ended.
    void GoOn();
    void Leave();

private:
    // The effect that shows what the piece has brought. If its text names the crop, TextKey is set.
    struct EndState {
        Kiln::Ref<Kiln::SceneObject> Effect;
        const char* TextKey = nullptr;
    };

    void Start(const UnlockPiece& piece);
    void ShowBox(ShoeboxOpeningType type);
    void ShowPiece();
    Kiln::Routine MovePiece();
    void ShowLights();
    void ShowCard(std::shared_ptr<CardData> card);
    EndState FindEndState() const;
    // Whether the piece has raised the card to a new level.
    bool IsNewLevel() const;
    const std::shared_ptr<CardData>& PlayersCard() const;

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<GachaService> _gacha{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    UnlockPiece _piece;
    std::shared_ptr<CardData> _shownCard;
    Kiln::Ref<CardManager> _card; // shows _shownCard
    bool _soundPlayed = false;

    std::vector<Kiln::Ref<Kiln::Image>> _box; // the closed box, then the back, front and lid of the open one
    Kiln::Ref<Kiln::Image> _pieceFrame;
    Kiln::Ref<Kiln::Image> _pieceBackground;
    Kiln::Ref<Kiln::Image> _pieceCrop;
    Kiln::Ref<Kiln::Animator> _puzzleTransform; // holds the card
    ObjectTemplate _cardPrefab;
    Kiln::Ref<Kiln::SceneObject> _discoverySetup; // holds the effects
    Kiln::Ref<Kiln::SceneObject> _puzzleLevelUpEffect;
    Kiln::Ref<Kiln::SceneObject> _puzzlePlotDiscoveredEffect;
    Kiln::Ref<Kiln::SceneObject> _puzzleUnknownPieceDiscoveredEffect; // keeps the crop's name secret
    Kiln::Ref<Kiln::SceneObject> _puzzleKnownPieceDiscoveredEffect;
    Kiln::Ref<Kiln::SceneObject> _puzzleDuplicatePieceDiscoveredEffect;
    Kiln::Ref<Kiln::SceneObject> _puzzleRudolfDecemberPieceEffect; // for a seasonal gift
    Kiln::Ref<Kiln::Text> _gemAmount;                              // gems paid for a duplicate
    std::vector<Kiln::Ref<Kiln::Image>> _lights;                   // in the colour of the crop's rarity
    std::vector<Kiln::Colour> _rarityColours;
    std::vector<Kiln::Ref<DynamicClip>> _piecesFound; // sounds by level
};

} // namespace Quorvel::Tillwick
