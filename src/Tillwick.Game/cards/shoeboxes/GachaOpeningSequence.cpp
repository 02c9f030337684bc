/*
 * Plays the animation for a piece that GachaService has drawn. Start prepares the box, the card
 * and the piece while the object is inactive; activating it then runs the animation, which calls
 * the operations. The card on show is at first a copy from before the draw, so that the piece can
 * be seen arriving. The player's own card is read to find out whether the piece has completed a
 * level. Taps go to GoOn, which jumps to the result first and leaves on a later tap.
 */
#include "Tillwick.Game/cards/shoeboxes/GachaOpeningSequence.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/CardManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<GachaOpeningSequence> listed;

void GachaOpeningSequence::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GachaOpeningSequence>(info)
        .Field("Box", &GachaOpeningSequence::_box)
        .Field("PieceFrame", &GachaOpeningSequence::_pieceFrame)
        .Field("PieceBackground", &GachaOpeningSequence::_pieceBackground)
        .Field("PieceCrop", &GachaOpeningSequence::_pieceCrop)
        .Field("PuzzleTransform", &GachaOpeningSequence::_puzzleTransform)
        .Field("CardPrefab", &GachaOpeningSequence::_cardPrefab)
        .Field("DiscoverySetupTransform", &GachaOpeningSequence::_discoverySetup)
        .Field("PuzzleLevelUpEffect", &GachaOpeningSequence::_puzzleLevelUpEffect)
        .Field("PuzzlePlotDiscoveredEffect", &GachaOpeningSequence::_puzzlePlotDiscoveredEffect)
        .Field("PuzzleUnknownPieceDiscoveredEffect",
               &GachaOpeningSequence::_puzzleUnknownPieceDiscoveredEffect)
        .Field("PuzzleKnownPieceDiscoveredEffect", &GachaOpeningSequence::_puzzleKnownPieceDiscoveredEffect)
        .Field("PuzzleDuplicatePieceDiscoveredEffect",
               &GachaOpeningSequence::_puzzleDuplicatePieceDiscoveredEffect)
        .Field("PuzzleRudolfDecemberPieceEffect", &GachaOpeningSequence::_puzzleRudolfDecemberPieceEffect)
        .Field("gemAmount", &GachaOpeningSequence::_gemAmount)
        .Field("Lights", &GachaOpeningSequence::_lights)
        .Field("RarityColours", &GachaOpeningSequence::_rarityColours)
        .Field("PiecesFound", &GachaOpeningSequence::_piecesFound)
        .Operation("Wait", &GachaOpeningSequence::Wait)
        .Operation("PlayPieceSound", &GachaOpeningSequence::PlayPieceSound)
        .Operation("LayPieceDown", &GachaOpeningSequence::LayPieceDown)
        .Operation("ShowEndState", &GachaOpeningSequence::ShowEndState)
        .Operation("ShowNewLevel", &GachaOpeningSequence::ShowNewLevel)
        .Operation("GoOn", &GachaOpeningSequence::GoOn)
        .Operation("Leave", &GachaOpeningSequence::Leave);
}

// Subscribes this early because the object is inactive until the first box is opened.
void GachaOpeningSequence::Init() {
    // The filter holds a reference to the settings, so a change to SkipGachaBoxSequence counts
    // from the next piece on. Outside a debug build it has no effect.
    const auto isShown = [&settings = _game->settings](const UnlockPiece& piece) {
        return !piece.SkipAnimation && !(settings.DebugBuild && settings.SkipGachaBoxSequence);
    };
    Add(_gacha->UnlockedPieces.Filter(isShown).Subscribe([this](const UnlockPiece& piece) { Start(piece); }));
    // GachaService sends this after the piece, so Start has already shown the normal box, and this
    // replaces it with the right kind.
    Add(_gacha->ShoeboxOpened.Subscribe([this](const ShoeboxOpening& opening) { ShowBox(opening.Type); }));
}

// The flag follows the object's active state, so it is cleared however the sequence gets closed.
void GachaOpeningSequence::OnEnabled() { _gacha->IsGachaSequenceInProgress.Set(true); }

void GachaOpeningSequence::OnDisabled() { _gacha->IsGachaSequenceInProgress.Set(false); }

void GachaOpeningSequence::Start(const UnlockPiece& piece) {
    Object().SetActive(false); // stops a sequence that is still running
    // Has to come before the Show methods, which all read it or the card made from it.
    _piece = piece;
    _soundPlayed = false;
    ShowBox(ShoeboxOpeningType::Normal);
    // Rebuilds the card as it was before the draw. The player's own card may already have the
    // piece, and even the next level.
    ShowCard(std::make_shared<CardData>(piece.IngredientName, piece.PreviousLevel,
                                        piece.PreviousPlatinumLevel, piece.PreviouslyUnlocked));
    // Needs the card from the step above, which gives the piece its rotation.
    ShowPiece();
    ShowLights();
    // Hides the effect that ShowEndState switched on for an earlier piece.
    for (const auto& effect : _discoverySetup->Children())
        effect->SetActive(false);
    Object().SetActive(true);
}

void GachaOpeningSequence::ShowBox(ShoeboxOpeningType type) {
    constexpr const char* parts[] = {"shoebox", "shoebox/back", "shoebox/front", "shoebox/lid"};
    // A seasonal gift keeps its look whatever the type is. For a golden box, the lid's picture is
    // "shoebox/lid-golden".
    const char* kind = _piece.FromSeasonalGift              ? "-gift"
                       : type == ShoeboxOpeningType::Golden ? "-golden"
                                                            : "";
    // The scene may list at most four images here, in the order of the parts above.
    for (std::size_t i = 0; i < _box.size(); ++i)
        _box[i]->SetPicture({std::string(parts[i]) + kind});
}

// Shows on the piece the part of the picture that it covers on the card. The corners have nothing of the
// crop, so a piece from there shows a part nearer to the middle.
void GachaOpeningSequence::ShowPiece() {
    _pieceFrame->SetPicture(CardManager::PictureOf("piece", _piece.PreviousLevel));
    _pieceFrame->Object().transform.SetLocalRotation(_card->MoveShineTo(_piece.Position).LocalRotation());
    _pieceBackground->SetPicture(CardManager::PictureOf("back", _piece.PreviousLevel));
    _pieceCrop->SetPicture({_piece.IngredientName});

    const int side = _gacha->cardGridSize(_piece.PreviousLevel);
    // With a side of 4 and a window of 100, the whole picture is 400 wide. Column 0 lies 100 * (0
    // - 1.5) = -150 from the middle and is held at -400 / 5 = -80, while column 1 stays at -50.
    const float window = _pieceBackground->Object().Parent()->transform.Size().x;
    const float width = window * static_cast<float>(side);
    const auto fromMiddle = [&](int index) {
        const float place = window * (static_cast<float>(index) - static_cast<float>(side - 1) / 2);
        return std::clamp(place, -width / 5, width / 5);
    };
    // Positions run along the rows: with a side of 4, position 6 is column 2 of row 1. The x is
    // negated because the picture moves behind a fixed window, so it has to go right to show its
    // left part.
    const Kiln::Vector2 place(-fromMiddle(_piece.Position % side), fromMiddle(_piece.Position / side));
    // The crop is smaller than the background but gets the same offset, so the two stay centred on
    // each other.
    for (const auto& [image, share] : {std::pair(_pieceBackground, 1.0F), std::pair(_pieceCrop, 0.75F)}) {
        image->Object().transform.SetSizeDelta({width * share, width * share});
        image->Object().transform.SetAnchoredPosition(place);
    }
}

void GachaOpeningSequence::ShowLights() {
    // The rarity is the index of the colour, so the scene must list the colours in the order of
    // PlotRarity. A missing one makes at throw.
    const auto rarity = static_cast<std::size_t>(_gacha->RarityOf(_piece.IngredientName));
    for (const auto& light : _lights)
        light->SetColour(_rarityColours.at(rarity));
}

void GachaOpeningSequence::ShowCard(std::shared_ptr<CardData> card) {
    auto& holder = _puzzleTransform->Object();
    // Start and ShowNewLevel both put a card here, so the previous one has to go first.
    RXExt::DestroyAndNotifyChildren(holder);
    _shownCard = std::move(card);
    _card = _instantiator->InstantiateWithObjectContext(_cardPrefab, _shownCard, &holder).Get<CardManager>();
}

void GachaOpeningSequence::Wait() {
    // Includes the rarities above rare.
    const bool isRare = _gacha->RarityOf(_piece.IngredientName) >= PlotRarity::rare;
    Get<Kiln::Animator>()->Play(isRare ? "Announce" : "Breath");
}

void GachaOpeningSequence::PlayPieceSound() {
    // The exchange sets the flag and returns its old value, so the sound plays once per piece,
    // whether the animation or ShowEndState asks first. Start resets the flag.
    if (!std::exchange(_soundPlayed, true))
        _piecesFound.at(static_cast<std::size_t>(_piece.PreviousLevel))->Play();
}

// Moves the piece a step per frame while the animation is in "Land", so a tap that plays "Done"
// ends it. Reaching the place doesn't end the loop: the piece has to keep up with the card while
// that is still growing.
Kiln::Routine GachaOpeningSequence::MovePiece() {
    static const Kiln::Curve way = Kiln::Curve::FromText("0:0 0.25:1 in");
    const auto& clock = Kiln::Engine::Current().clock;
    const auto& card = _puzzleTransform->Object().transform; // still growing, so its scale is read later
    const auto& place = _card->MoveShineTo(_piece.Position);
    auto& piece = _pieceFrame->Object().Parent()->transform;
    const auto from = piece.Position();
    const float size = piece.LocalScale().x;
    const double start = clock.Time();
    while (IsActive() && Get<Kiln::Animator>()->Current() == "Land") {
        const float share = way.At(static_cast<float>(clock.Time() - start));
        // The final scale makes the piece as wide as its place. A place of 50 on a card scaled by
        // 1.2 measures 60, so a piece of 120 ends at a scale of 0.5.
        const float scale = Kiln::Mix(size, card.LocalScale().x * place.Size().x / piece.Size().x, share);
        piece.SetPosition(Mix(from, place.Position(), share));
        piece.SetLocalScale({scale, scale, 1});
        co_await Kiln::Frames(1);
    }
}

void GachaOpeningSequence::ShowEndState() {
    PlayPieceSound(); // in case a tap has skipped it
    // The card on show is a copy, so the piece that GachaService gave to the player has to be
    // added here as well.
    if (!_piece.IsDuplicate()) _shownCard->UnlockedPieces.Add(_piece.Position);
    if (_piece.PreviousLevel != CardLevel::Locked) _card->Highlight(_piece.Position);
    // The same setting from which GachaBoxManager pays, so the number matches the gems.
    _gemAmount->SetText("+" + std::to_string(_game->settings.GemsFromDuplicates));
    const auto [effect, textKey] = FindEndState();
    // An effect without a key keeps its own text and needs no child called "text".
    if (textKey)
        effect->FindChild("text")->Get<Kiln::Text>()->SetText(
            _texts->Text(textKey, {_texts->Text(PlotData::NameKey(_piece.IngredientName))}));
    effect->SetActive(true);
}

// The order of the checks decides. A new level outranks a gift, so a gift that completes a locked
// card shows the discovery of the crop and not the gift's effect.
GachaOpeningSequence::EndState GachaOpeningSequence::FindEndState() const {
    const bool wasLocked = _piece.PreviousLevel == CardLevel::Locked;
    if (_piece.IsDuplicate()) return {_puzzleDuplicatePieceDiscoveredEffect};
    if (IsNewLevel() && wasLocked)
        return {_puzzlePlotDiscoveredEffect, "CODE.FarmMastery.CropNameDiscovered.text"};
    if (IsNewLevel()) return {_puzzleLevelUpEffect, "CODE.FarmMastery.CropNameLevelUp.text"};
    if (_piece.FromSeasonalGift) return {_puzzleRudolfDecemberPieceEffect};
    if (wasLocked) return {_puzzleUnknownPieceDiscoveredEffect};
    return {_puzzleKnownPieceDiscoveredEffect, "CODE.FarmMastery.CropNameFound.text"};
}

void GachaOpeningSequence::ShowNewLevel() {
    if (!IsNewLevel()) return;
    // From here on, the card on show is the player's own. ShowEndState has to come earlier, or it
    // would add the old position to the new level's picture.
    ShowCard(PlayersCard());
    _puzzleTransform->Play("Pop");
}

bool GachaOpeningSequence::IsNewLevel() const {
    // Compares the player's card now with its level before the draw, so the answer is right once
    // GachaService has added the piece.
    return !_piece.IsDuplicate() && PlayersCard()->CardLevels.Value() != _piece.PreviousLevel;
}

const std::shared_ptr<CardData>& GachaOpeningSequence::PlayersCard() const {
    return CardData::Of(_game->Player.CardDatas, _piece.IngredientName);
}

void GachaOpeningSequence::GoOn() {
    auto& animation = *Get<Kiln::Animator>();
    // Without this, a tap while leaving would go back to "Done" and show the result again.
    if (animation.Current() == "Leave") return;
    if (animation.Current() != "Done") {
        animation.Play("Done"); // first, because it shows the card
        ShowEndState();
    } else if (animation.HasEnded()) {
        // Taps before "Done" has ended do nothing, so the result stays visible until then.
        animation.Play("Leave");
    }
}

void GachaOpeningSequence::Leave() { _game->UI->CloseOverlay(Object(), "Continue"); }

} // namespace Quorvel::Tillwick
