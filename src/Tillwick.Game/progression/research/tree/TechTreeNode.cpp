/*
 * Turns the state of one research node into streams that a view can bind to by name. The level and
 * the modifier are mapped from the state and stay live, while the name, the descriptions and the
 * icon paths are worked out when the stream is asked for and sent as one fixed value. The state
 * must be injected before a member is read, since they all go through it.
 */
#include "Tillwick.Game/progression/research/tree/TechTreeNode.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreeNode> listed;

static bool HasTemplate(const std::string& path) { return Kiln::Engine::Current().templates.Has(path); }

void TechTreeNode::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreeNode>(info)
        .Member("IsLocked", &TechTreeNode::IsLocked)
        .Member("IsAvailable", &TechTreeNode::IsAvailable)
        .Member("IsComplete", &TechTreeNode::IsComplete)
        .Member("CanBeUpgraded", &TechTreeNode::CanBeUpgraded)
        .Member("CurrentLevel", &TechTreeNode::CurrentLevel)
        .Member("MaxUpgrades", &TechTreeNode::MaxUpgrades)
        .Member("Name", &TechTreeNode::Name)
        .Member("Levels", &TechTreeNode::Levels)
        .Member("Price", &TechTreeNode::Price)
        .Member("ModifierValue", &TechTreeNode::ModifierValue)
        .Member("ModifierDescription", &TechTreeNode::ModifierDescription)
        .Member("ModifierDescriptionInactive", &TechTreeNode::ModifierDescriptionInactive)
        .Member("IconPrefab", &TechTreeNode::IconPrefab)
        .Member("LockedIconPrefab", &TechTreeNode::LockedIconPrefab)
        .Operation("Upgrade", &TechTreeNode::Upgrade);
}

Kiln::Stream<std::string> TechTreeNode::Name() const {
    return Kiln::Just(_texts->Text(_state->Config().NameKey()));
}

// Players keep levels above the maximum, which may once have been higher.
Kiln::Stream<std::string> TechTreeNode::Levels() const {
    // The maximum is copied and only the level is live. Level 2 of 5 gives "2/5", level 7 of 5
    // gives "7/7", and a maximum of 0 leaves just the level, "7".
    return _state->Level.Map([most = _state->Config().MaxUpgrades](std::int32_t level) {
        return std::to_string(level) + (most > 0 ? "/" + std::to_string(std::max(most, level)) : "");
    });
}

Kiln::Stream<std::string> TechTreeNode::ModifierValue() const {
    return _state->ModifierValue.Map([type = _state->Config().Modifier.Type](BigDouble value) {
        return TechTreeRunner::GetModifierValueText(value, type);
    });
}

Kiln::Stream<std::string> TechTreeNode::ModifierDescription() const {
    return Kiln::Just(_state->EffectText(*_texts, "Effect"));
}

Kiln::Stream<std::string> TechTreeNode::ModifierDescriptionInactive() const {
    return Kiln::Just(_state->EffectText(*_texts, "EffectInactive"));
}

Kiln::Stream<std::string> TechTreeNode::IconPrefab() const {
    const std::string icon = IconPath();
    return HasTemplate(icon) ? Kiln::Just(icon) : Kiln::Nothing<std::string>();
}

// Falls back in two steps: to the normal icon if there is no locked template, and to an empty
// stream if that is missing too.
Kiln::Stream<std::string> TechTreeNode::LockedIconPrefab() const {
    const std::string locked = IconPath() + "locked";
    return HasTemplate(locked) ? Kiln::Just(locked) : IconPrefab();
}

std::string TechTreeNode::IconPath() const { return "TechTreeIcons/techTreeIcon" + _state->Config().LocKey; }

// Buys nothing here: it only hands the state to the runner, as the node whose popup is open.
void TechTreeNode::Upgrade() { _runner->UpgradePopupNodeState.Set(_state); }

} // namespace Quorvel::Tillwick
