/*
 * Pairs a node's fixed settings with the level the player has bought, and keeps the total modifier
 * in step with that level.
 */
#pragma once

#include "Tillwick.Game/progression/research/TechTreeNodeConfig.h"

namespace Quorvel::Tillwick {

// How many levels of a research node the player has bought.
class TechTreeNodeProgress {
public:
    TechTreeNodeProgress(std::shared_ptr<const TechTreeNodeConfig> config, std::int32_t level)
        : Config(std::move(config)), Level(level),
          ModifierValue(Level
                            .Map([step = Config->Modifier.Value](std::int32_t levels) {
                                // With a step of 0.05, level 3 gives 0.15.
                                return BigDouble(levels) * step;
                            })
                            .ToProperty()) {}

    // Members are initialised in the order of their declaration, and ModifierValue is built from
    // the two before it, so it must stay last.
    const std::shared_ptr<const TechTreeNodeConfig> Config;
    Kiln::Property<std::int32_t> Level;
    const Kiln::ReadOnlyProperty<BigDouble> ModifierValue;
};

} // namespace Quorvel::Tillwick
