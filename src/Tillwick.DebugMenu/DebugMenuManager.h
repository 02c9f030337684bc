#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/input/Pointer.h"
#include "Tillwick.DebugMenu/TabsPanel.h"
#include "Tillwick.Game/ui/UIState.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;

// The menu with which developers inspect and change a farm. It is hidden while another screen is open. A
// swipe changes the page.
class DebugMenuManager : public Kiln::Component,
                         public Kiln::IPointerDrag,
                         public Kiln::IPointerExit,
                         public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    // With this, a slide that begins on a tab doesn't tap it.
    void OnDrag(const Kiln::PointerEvent&) override {}
    // Detects swipes. Unlike OnDragEnd, this is also called after a list was dragged.
    void OnPointerExit(const Kiln::PointerEvent& event) override;

    // Opens the menu over the farm, unless it is open.
    static void Open(const GameService& game, const GameInstantiator& instantiator);
    void Close() { Object().Destroy(); }

    // Shows the result of a command in the menu, if that is open.
    static void Tell(const std::string& news);

private:
    Kiln::Need<UIState> _uiState{*this};
    float _swipeThreshold = 80; // in pixels
    Kiln::Ref<Kiln::SceneObject> _page;
    Kiln::Ref<TabsPanel> _tabs;
    Kiln::Ref<Kiln::Text> _news;
};

} // namespace Quorvel::Tillwick
