#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/Need.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/menus/Menu.h"

#include <string>

namespace Quorvel::Tillwick {

class PlayerData;
class UIState;
class XPromoPlugin;
class XPromoService;
struct XPromoApp;

// The button with the game that is promoted now. It starts that game, or opens a popup about it.
class XPromoButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> IsShown() const;
    Kiln::Stream<std::string> Name() const;
    Kiln::Stream<Kiln::Picture> Picture() const;
    void OnButton();

    // The popup that promotes a game.
    static Menu::Handle PopupOf(const XPromoApp& app);

private:
    Kiln::Need<XPromoService> _promotion{*this};
    Kiln::Need<XPromoPlugin> _plugin{*this};
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<UIState> _uiState{*this};
};

} // namespace Quorvel::Tillwick
