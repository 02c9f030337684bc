#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/shop/page/MainShopContentData.h"

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;

// A section of the shop's page: a title, and rows below it. Another component of the same object, such as
// MainShopUpgradeContent, decides what is sold there, and makes and removes the rows.
class MainShopSection : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    const MainShopContentData& Data() const { return *_data; }
    Kiln::Stream<std::string> TitleText() const;
    // True unless the other component decides otherwise. A hidden section has no tab either.
    Kiln::Derived<bool> IsVisible{true};
    std::string TabPicture;
    ObjectTemplate TabTag; // optional, added to the tab

    // How far the section's top is below that of the scroll view.
    float PlaceInView() const;
    bool IsInView() const;

    // Keeps the place of the last sold item empty until the page is left. Returns null if the page isn't
    // open.
    Kiln::Ref<Kiln::SceneObject> MakeGap() const;

    // Adds a row at the end. If an object is passed as `shown`, the row's components can have it injected.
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
