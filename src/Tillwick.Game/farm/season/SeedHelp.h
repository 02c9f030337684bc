/*
 * Declares a component that offers texts about seeds to the scene. It keeps no state of its own
 * and derives both from the services it needs.
 */
#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class DurableMultipliers;
class EventState;
class ILocalizationService;
class PlotFactors;

// Explains what the player's seeds do.
class SeedHelp : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Both streams capture this, so subscriptions to them must not outlive the component.
    Kiln::Stream<std::string> CurrentBonusPerSeedText() const;
    Kiln::Stream<std::string> CurrentSeedBonusText() const; // empty without seeds

private:
    Kiln::Need<const EventState> _farm{*this};
    Kiln::Need<const PlotFactors> _factors{*this};
    Kiln::Need<const DurableMultipliers> _owned{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
