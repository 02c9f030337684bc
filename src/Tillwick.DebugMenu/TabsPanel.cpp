/*
 * Makes a tab from the template for each page and keeps one page active. _cells is filled in the
 * order of _pages, so an index means the same page and tab in both, and ShowPage may run only once
 * all cells exist. At least one page is needed, since ShowPage takes the index modulo their count.
 */
#include "Tillwick.DebugMenu/TabsPanel.h"

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TabsPanel> listed;

void TabsPanel::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TabsPanel>(info)
        .Field("Template", &TabsPanel::_template)
        .Field("Pages", &TabsPanel::_pages)
        .Field("SelectedColor", &TabsPanel::_selectedColor)
        .Field("UnselectedColor", &TabsPanel::_unselectedColor);
}

void TabsPanel::OnCreated() {
    for (int i = 0; i < static_cast<int>(_pages.size()); ++i) {
        const auto& name = _pages[static_cast<std::size_t>(i)]->Name();
        auto& cell = _instantiator->Instantiate(_template, Object());
        cell.SetName(name);
        cell.GetInChildren<Kiln::Text>()->SetText(name);
        cell.Add(cell.Get<Kiln::Button>()->OnClick.Raised().Subscribe([this, i](auto) { ShowPage(i); }));
        _cells.emplace_back(cell);
    }
    ShowPage(0);
}

void TabsPanel::ShowPage(int index) {
    const int count = static_cast<int>(_pages.size());
    // In C++ the remainder of a negative number is negative, so count is added before the second
    // modulo. With 4 pages, -1 becomes 3, and 4 becomes 0.
    _current = (index % count + count) % count;
    for (std::size_t i = 0; i < _pages.size(); ++i) {
        const bool isCurrent = static_cast<int>(i) == _current;
        _pages[i]->SetActive(isCurrent);
        _cells[i]->Get<Kiln::Image>()->SetColour(isCurrent ? _selectedColor : _unselectedColor);
    }
}

} // namespace Quorvel::Tillwick
