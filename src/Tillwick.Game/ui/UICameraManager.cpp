/*
 * Derives from the open menu which cameras and farm objects should show. Showing the farm's
 * objects is signalled at once, while hiding them waits and then checks the menu again. Init
 * assigns all four streams, so it must run before anyone subscribes to them.
 */
#include "Tillwick.Game/ui/UICameraManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UICameraManager> listed;

static bool IsPage(const Menu::Handle& menu) { return menu->MenuType == MenuType::FullScreen; }

void UICameraManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UICameraManager>(info)
        .Member("SceneCameraShowObjects", &UICameraManager::SceneCameraShowObjects)
        .Member("SceneCameraHideObjects", &UICameraManager::SceneCameraHideObjects)
        .Member("ShowUICamera", &UICameraManager::ShowUICamera)
        .Member("ShowMapCamera", &UICameraManager::ShowMapCamera);
}

void UICameraManager::Init(const UIState& uiState) {
    const Kiln::ReadOnlyProperty<Menu::Handle> open = uiState.MenuOpen;
    SceneCameraShowObjects =
        open.Map([](const Menu::Handle& menu) { return !IsPage(menu); }).Filter(RXExt::IsTrue);
    // The menu may have changed during the delay.
    SceneCameraHideObjects = open.Delay(1)
                                 .Map([open](const Menu::Handle&) {
                                     // Reads the menu open now, not the one that started the
                                     // delay: a page opened and closed again within the delay
                                     // hides nothing.
                                     const auto& now = open.Value();
                                     // This overlay leaves the farm's objects showing, even if it
                                     // is a full-screen menu.
                                     return IsPage(now) && now->MenuId != MenuId::EventGoalGompletedOverlay;
                                 })
                                 .Filter(RXExt::IsTrue);
    ShowUICamera = open.Map([](const Menu::Handle& menu) { return menu->MenuId != MenuId::MapFullScreen; });
    // With WorkshopLockedPopup open both cameras show, as that popup isn't the map itself; on the
    // map only this one does.
    ShowMapCamera = open.Map([](const Menu::Handle& menu) {
        return menu->MenuId == MenuId::MapFullScreen || menu->MenuId == MenuId::WorkshopLockedPopup;
    });
}

} // namespace Quorvel::Tillwick
