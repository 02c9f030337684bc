#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class ILanguageService;

// Shows a button for each language that the game speaks.
class LanguageList : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const ILanguageService& language, const GameInstantiator& instantiator);
    static constexpr auto Injection = &LanguageList::Init;
    void OnStart() override;

private:
    const ILanguageService* _language = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    ObjectTemplate _button;
};

} // namespace Quorvel::Tillwick
