/*
 * Derives what the screens show of a node from its saved progress, the token balance and the
 * levels of its connected nodes. The factory creates a state for each progress entry, and Init
 * links the values, so a bought level or a changed balance passes through them without further
 * calls.
 */
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

void TechTreeNodeState::Init(PlayerData& player, Tillwick::TechTreeNodeProgress& progress,
                             TechTreeRunner& runner) {
    _config = progress.Config;
    ID = _config->ID;
    Level = progress.Level;
    const BigDouble step = _config->Modifier.Value;
    ModifierValue.Follow(progress.ModifierValue);
    // The value after one more level: at level 2 with a step of 0.05, this is 0.15. The limit of
    // levels isn't considered here.
    NextModifierValue.Follow(Level.Map([step](std::int32_t level) { return BigDouble(level + 1) * step; }));

    const auto isFull =
        Level.Map([config = _config](std::int32_t level) { return config->IsFullyUpgraded(level); });
    IsLocked.Follow(
        runner.IsAtleastOneNodeActive(_config->ConnectedNodes)
            .Map([always = _config->AlwaysUnlocked](bool isOpened) { return !always && !isOpened; }));
    // Available and complete exclude each other. A locked node is neither, even if its level is
    // full.
    IsAvailable.Follow(RXExt::And(RXExt::Not(isFull), RXExt::Not(IsLocked)));
    IsComplete.Follow(RXExt::And(isFull, RXExt::Not(IsLocked)));
    CanBeUpgraded.Follow(
        CombineLatest(player.ResearchTokens, IsAvailable,
                      [cost = _config->UpgradeCost](const BigDouble& tokens, bool available) {
                          // Compares whole tokens, as TechTreeRunner does when it counts the
                          // missing ones, so both agree on when a level can be paid for.
                          return available && tokens.ToInt() >= cost;
                      }));
}

std::string TechTreeNodeState::EffectLocKey() const {
    const bool isPlotIncome = _config->Modifier.Type == TechTreeModifierType::IncreasePlotIncome;
    return isPlotIncome ? "IncreasePlotIncome" : _config->LocKey;
}

std::string TechTreeNodeState::EffectText(const ILocalizationService& texts, const std::string& kind) const {
    // The parameter is passed to the text, so the shared plot income text can still tell one farm
    // position from another.
    return texts.Text("TechTree.Node." + EffectLocKey() + "." + kind, {_config->Modifier.Parameter});
}

std::shared_ptr<TechTreeNodeStates> TechTreeNodeStatesFactory::Create() const {
    auto states = std::make_shared<TechTreeNodeStates>();
    for (const auto& [id, progress] : _player.TechTreeNodeProgress)
        states->Set(id, _container.Create<TechTreeNodeState>(*progress));
    return states;
}

} // namespace Quorvel::Tillwick
