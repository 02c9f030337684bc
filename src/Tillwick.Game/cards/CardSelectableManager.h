#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/config/ILocalizationService.h"

namespace Quorvel::Tillwick {

class CardData;
class GameService;

// A crop's card to choose from: its picture and its name. Until the crop is discovered, a padlock, and where
// its card is found.
class CardSelectableManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(CardData& card, const GameService& game, ILocalizationService& texts);
    static constexpr auto Injection = &CardSelectableManager::Init;

    Kiln::Derived<bool> IsSelectable;

private:
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Text> _name;
    Kiln::Ref<Kiln::Button> _button;
    Kiln::Ref<Kiln::SceneObject> _padlock;
    Kiln::Colour _unknown; // of the picture until the crop is discovered
};

} // namespace Quorvel::Tillwick
