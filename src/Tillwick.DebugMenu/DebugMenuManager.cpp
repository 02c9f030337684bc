/*
 * Runs the debug menu: opens it among the popups, turns its pages by swipes and shows news in it.
 * Open and Tell are called without an instance and look for the menu in the world. The page is
 * visible only while no game menu is open.
 */
#include "Tillwick.DebugMenu/DebugMenuManager.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<DebugMenuManager> listed;

// Searches anew at each call and keeps no pointer, so a closed menu is simply not found.
static DebugMenuManager* Find() { return Kiln::Engine::Current().world.FindComponent<DebugMenuManager>(); }

void DebugMenuManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DebugMenuManager>(info)
        .Field("SwipeThreshold", &DebugMenuManager::_swipeThreshold)
        .Field("Page", &DebugMenuManager::_page)
        .Field("Tabs", &DebugMenuManager::_tabs)
        .Field("News", &DebugMenuManager::_news)
        .Operation("Close", &DebugMenuManager::Close);
}

void DebugMenuManager::Open(const GameService& game, const GameInstantiator& instantiator) {
    // Closes the open menu first, as the page stays hidden while there is one. This also brings
    // back the page of a debug menu that already exists.
    game.UI->OpenMenu(Menu::None);
    if (!Find()) instantiator.Instantiate("DebugMenu/DebugMenu", *game.UI->Object().FindDescendant("popups"));
}

void DebugMenuManager::OnCreated() {
    // Hides the page and not this object, so the debug menu remains and reappears when the other
    // menu closes.
    Add(_uiState->MenuOpen.Subscribe(
        [this](const Menu::Handle& menu) { _page->SetActive(menu == Menu::None); }));
}

void DebugMenuManager::OnPointerExit(const Kiln::PointerEvent& event) {
    const Kiln::Vector2 way = event.position - event.pressedAt;
    const bool isScrolling = std::abs(way.y) > std::abs(way.x);
    // With a threshold of 100, a way of (-120, 30) shows the next page, while (-120, 150) counts
    // as scrolling and (-80, 10) is too short. Nothing happens while the finger is still down.
    if (event.isDown || isScrolling || std::abs(way.x) < _swipeThreshold) return;
    way.x < 0 ? _tabs->ShowNextPage() : _tabs->ShowPreviousPage();
}

void DebugMenuManager::Tell(const std::string& news) {
    // Without an open menu the news is dropped, not kept for later.
    if (auto* menu = Find()) menu->_news->SetText(news);
}

} // namespace Quorvel::Tillwick
