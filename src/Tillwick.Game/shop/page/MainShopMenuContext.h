#pragma once

#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class MainShopData;
class MainShopSection;

// The shop's page. Its sections come one after the other in the first frames, so that it opens at once; each
// gets a tab that leads to it.
class MainShopMenuContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    // Unless somebody asks for another section, or the tutorial points at the first one.
    void BeginWithWaitingShoeboxes() const;
    Kiln::Routine MakeSections();
    void MakeTab(const MainShopSection& section);
    // Gives its mark to the tab of the section that the player looks at.
    void MarkTab() const;

    Kiln::Need<const MainShopData> _shop{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::SceneObject> _sections; // each has its tab at the same place
    Kiln::Ref<Kiln::SceneObject> _tabs;
    ObjectTemplate _tab;
    Kiln::Vector2 _tabWidths; // closed and open
};

} // namespace Quorvel::Tillwick
