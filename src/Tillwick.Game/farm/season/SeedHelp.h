#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

namespace Quorvel::Tillwick {

class EventState;
class ILocalizationService;
class PlotFactors;

// Explains what the player's seeds do.
class SeedHelp : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventState& farm, const PlotFactors& factors, const ILocalizationService& texts);
    static constexpr auto Injection = &SeedHelp::Init;

    Kiln::Stream<std::string> OneSeed() const;
    Kiln::Stream<std::string> Profit() const;

private:
    const EventState* _farm = nullptr;
    const PlotFactors* _factors = nullptr;
    const ILocalizationService* _texts = nullptr;
};

} // namespace Quorvel::Tillwick
