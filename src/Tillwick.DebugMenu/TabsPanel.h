#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"

#include <vector>

namespace Quorvel::Tillwick {

// A row of tabs for some pages, of which one is shown. Each tab has the name of its page.
class TabsPanel : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    // The first page follows the last one, and the other way round.
    void ShowPage(int index);
    void ShowNextPage() { ShowPage(_current + 1); }
    void ShowPreviousPage() { ShowPage(_current - 1); }

private:
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _template;
    std::vector<Kiln::Ref<Kiln::SceneObject>> _pages;
    Kiln::Colour _selectedColor{1, 1, 1, 1};
    Kiln::Colour _unselectedColor{1, 1, 1, 0.4F};
    std::vector<Kiln::Ref<Kiln::SceneObject>> _cells;
    int _current = 0;
};

} // namespace Quorvel::Tillwick
