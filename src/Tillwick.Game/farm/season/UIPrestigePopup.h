#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class FarmPlots;
class ILocalizationService;
class Prestige;

// Tells how many beds a harvest takes, and how many are open.
class UIPrestigePopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const FarmPlots& plots, const Prestige& prestige, const ILocalizationService& texts);
    static constexpr auto Injection = &UIPrestigePopup::Init;

    Kiln::Stream<std::string> HarvestRequirement() const;
    Kiln::Stream<std::string> OpenBeds() const; // "4/6"
    Kiln::Stream<float> Progress() const;

private:
    const FarmPlots* _plots = nullptr;
    const Prestige* _prestige = nullptr;
    const ILocalizationService* _texts = nullptr;
};

} // namespace Quorvel::Tillwick
