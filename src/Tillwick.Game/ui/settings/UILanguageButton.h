#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;
class ILanguageService;
class ILocalizationService;
class UIState;

// Lets the player choose one of the game's languages. Its label is what the language calls itself.
class UILanguageButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Shows the language at this position in the game's list.
    void Setup(int languageIndex);
    // Switches to the language. A new one reloads the farm, to change every text.
    void OnSelectLanguage();

private:
    bool IsSpoken() const;

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<ILanguageService> _lang{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<UIState> _uiState{*this};
    int _languageIndex = 0;
    Kiln::Ref<Kiln::Text> _language;
    Kiln::Ref<Kiln::SceneObject> _mark; // marks the present language
};

} // namespace Quorvel::Tillwick
