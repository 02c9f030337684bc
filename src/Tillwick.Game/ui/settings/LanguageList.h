#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class ILanguageService;

// Shows a button for each language that the game speaks.
class LanguageList : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    Kiln::Need<const ILanguageService> _language{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _button;
};

} // namespace Quorvel::Tillwick
