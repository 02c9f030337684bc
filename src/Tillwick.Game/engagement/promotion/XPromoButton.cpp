/*
 * Ties a button to the app that XPromoService currently promotes. Name, picture and visibility are
 * streams derived from the service's ChangeApp, so they follow it without any state here. A press
 * acts on the current app and then asks the service for the next one.
 */
#include "Tillwick.Game/engagement/promotion/XPromoButton.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"
#include "Tillwick.Game/engagement/promotion/XPromoService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<XPromoButton> listed;

void XPromoButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<XPromoButton>(info)
        .Member("IsShown", &XPromoButton::IsShown)
        .Member("Name", &XPromoButton::Name)
        .Member("Picture", &XPromoButton::Picture)
        .Operation("OnButton", &XPromoButton::OnButton);
}

Kiln::Stream<bool> XPromoButton::IsShown() const {
    return Kiln::CombineLatest(_player->Features->MoreGames, _promotion->ChangeApp,
                               [](bool isUnlocked, const XPromoApp* app) { return isUnlocked && app; });
}

Kiln::Stream<std::string> XPromoButton::Name() const {
    // ChangeApp holds null while no app is promoted; the name is then empty.
    return _promotion->ChangeApp.Map([](const XPromoApp* app) { return app ? app->Name : ""; });
}

Kiln::Stream<Kiln::Picture> XPromoButton::Picture() const {
    return _promotion->ChangeApp.Map(
        [](const XPromoApp* app) { return Kiln::Picture{app ? app->Picture : ""}; });
}

void XPromoButton::OnButton() {
    // Requires a current app. IsShown is false while there is none.
    const XPromoApp& app = *_promotion->ChangeApp.Value();
    if (XPromoPlugin::checkForExternalApp(app))
        _plugin->openAppOnDevice(app);
    else
        _uiState->MenuOpen.Set(PopupOf(app));
    // This comes last, so that the press acts on the game the player saw.
    _promotion->SetNextXPromoApp();
}

Menu::Handle XPromoButton::PopupOf(const XPromoApp& app) {
    // The popup gets a copy, so it doesn't depend on how long the caller's app lives.
    return std::make_shared<SingleItemContextMenu<XPromoApp>>(MenuId::xpromoMenu, MenuType::Popup,
                                                              std::make_shared<XPromoApp>(app));
}

} // namespace Quorvel::Tillwick
