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

// A crop's card to choose from, with its picture, name and bonus. Until the crop is discovered, it has a
// padlock, and may say where to find the card.
class CardSelectableManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Derived<bool> IsSelectable;

private:
    void ShowBonus();

    Kiln::Need<const CardData> _card{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Text> _name;
    Kiln::Ref<Kiln::Button> _button;
    Kiln::Ref<Kiln::SceneObject> _padlock;
    Kiln::Ref<Kiln::Text> _bonus; // the card's bonus, on the label in its corner
    Kiln::Colour _unknown;        // colour of the picture until the crop is discovered
};

} // namespace Quorvel::Tillwick
