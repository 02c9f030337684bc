#include "Tillwick.Game/ui/menus/MenuSlot.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

MenuSlot::MenuSlot(const GameService& game, const UIState& uiState, const PopupVisibilityRegistry& popups)
    : IsMenuSlotFree(Kiln::CombineLatest(game.IsSceneStarted, uiState.MenuOpen, popups.AnyVisible(),
                                         game.UI->MenuOpen,
                                         [](bool started, const Menu::Handle& menu, bool popup, bool older) {
                                             return started && menu == Menu::None && !popup && !older;
                                         })
                         .ToProperty()) {}

} // namespace Quorvel::Tillwick
