#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

class CardData;
class GameService;
class ILocalizationService;

// A crop's card to choose from: its picture and its name. Until the crop is discovered, a padlock, and where
// its card is found.
class CardSelectableManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Derived<bool> IsSelectable;

private:
    Kiln::Need<const CardData> _card{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Text> _name;
    Kiln::Ref<Kiln::Button> _button;
    Kiln::Ref<Kiln::SceneObject> _padlock;
    Kiln::Colour _unknown; // of the picture until the crop is discovered
};

} // namespace Quorvel::Tillwick
