#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/shop/page/MainShopContentData.h"

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;

// A section of the shop's page: a title, and rows below it. What is sold there is up to another component of
// the same object, such as MainShopUpgradeContent, which makes the rows in its OnCreated.
class MainShopSection : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    const MainShopContentData& Data() const { return *_data; }
    Kiln::Stream<std::string> TitleText() const;
    // Always, unless the other component has a rule. A hidden section has no tab either.
    Kiln::Derived<bool> IsVisible{true};
    std::string TabPicture;
    ObjectTemplate TabTag; // may stand on the tab, too

    // How far its upper edge is below that of the view in which the page scrolls.
    float PlaceInView() const;
    bool IsInView() const;

    // Keeps the place of what was sold last empty until the page is left. Null when nobody looks at it.
    Kiln::Ref<Kiln::SceneObject> MakeGap() const;

    // Adds a row at the end. Its components find what it shows.
    Kiln::SceneObject& MakeRow(const ObjectTemplate& row) const {
        return _instantiator->Instantiate(row, *_upgContainer);
    }
    template <class T> Kiln::SceneObject& MakeRow(const ObjectTemplate& row, const T& shown) const {
        return _instantiator->InstantiateWithObjectContext(row, shown, _upgContainer.Get());
    }

private:
    Kiln::Need<const MainShopContentData> _data{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Ref<Kiln::SceneObject> _upgContainer;
};

} // namespace Quorvel::Tillwick
