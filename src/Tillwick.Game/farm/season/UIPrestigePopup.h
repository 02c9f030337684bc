#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class FarmPlots;
class ILocalizationService;
class Prestige;

// Shows how many beds a harvest requires, and how many are unlocked.
class UIPrestigePopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> HarvestRequirement() const;
    Kiln::Stream<std::string> OpenBeds() const; // "4/6"
    Kiln::Stream<float> Progress() const;

private:
    Kiln::Need<const FarmPlots> _plots{*this};
    Kiln::Need<const Prestige> _prestige{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
