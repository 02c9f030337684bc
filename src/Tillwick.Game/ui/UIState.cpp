/*
 * Derives the open menu's id and type, the menu before it and the waits for quiet periods from the
 * one property MenuOpen. The mappings dereference its handle, so closing a menu takes Menu::None
 * and not an empty handle.
 */
#include "Tillwick.Game/ui/UIState.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIState> listed;

void UIState::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIState>(info)
        .Member("MenuOpen", &UIState::MenuOpen)
        .Member("MenuIdOpen", &UIState::MenuIdOpen)
        .Member("MenuTypeOpen", &UIState::MenuTypeOpen)
        .Member("PreviousMenuOpen", &UIState::PreviousMenuOpen);
}

// The initializers read MenuOpen, so it must stay declared before these members in the class.
UIState::UIState()
    : MenuIdOpen(MenuOpen.Map([](const Menu::Handle& menu) { return menu->MenuId; })),
      MenuTypeOpen(MenuOpen.Map([](const Menu::Handle& menu) { return menu->MenuType; })),
      PreviousMenuOpen(RXExt::Previous<Menu::Handle>(MenuOpen).Map(RestorableMenu).ToProperty(Menu::None)) {}

Menu::Handle UIState::RestorableMenu(const Menu::Handle& menu) {
    return menu && menu->MenuId == MenuId::InterstitialAd ? Menu::None : menu;
}

Kiln::Stream<bool> UIState::Left(MenuId menu) const {
    // Setting the same menu again sends nothing; a change from it to another menu or to None sends
    // true.
    return MenuIdOpen.Pairwise([menu](MenuId before, MenuId now) { return before == menu && now != menu; })
        .Filter(RXExt::IsTrue);
}

Kiln::Stream<Menu::Handle> UIState::MenuBeenIdleFor(double seconds, Kiln::IScheduler& scheduler) const {
    // Each new value of MenuOpen restarts the wait: with 2 seconds, a menu replaced after 1 is not
    // sent.
    return MenuOpen.Debounce(seconds, scheduler);
}

Kiln::Stream<bool> UIState::MenuBeenClosedFor(double seconds, Kiln::IScheduler& scheduler) const {
    return MenuBeenIdleFor(seconds, scheduler).Map([](const Menu::Handle& menu) {
        return menu == Menu::None;
    });
}

Kiln::Stream<bool> UIState::MenuBeenClosedForTrigger(double seconds) const {
    return MenuBeenClosedFor(seconds).First(RXExt::IsTrue);
}

} // namespace Quorvel::Tillwick
