#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/input/Pointer.h"
#include "Tillwick.DebugMenu/TabsPanel.h"
#include "Tillwick.Game/ui/UIState.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;

// The menu in which developers reach every corner of a farm. It gives way to any screen that opens, and is
// back when that has closed. A swipe leads from page to page.
class DebugMenuManager : public Kiln::Component,
                         public Kiln::IPointerDrag,
                         public Kiln::IPointerExit,
                         public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    // A tab that the finger slides on from isn't tapped.
    void OnDrag(const Kiln::PointerEvent&) override {}
    // Tells of every finger that is lifted, also from a list that it has dragged.
    void OnPointerExit(const Kiln::PointerEvent& event) override;

    // Puts the menu on the farm, unless it is there.
    static void Open(const GameService& game, const GameInstantiator& instantiator);
    void Close() { Object().Destroy(); }

    // Tells what has come of a tap. Nothing happens where there is no menu.
    static void Tell(const std::string& news);

private:
    Kiln::Need<UIState> _uiState{*this};
    float _swipeThreshold = 80; // in pixels
    Kiln::Ref<Kiln::SceneObject> _page;
    Kiln::Ref<TabsPanel> _tabs;
    Kiln::Ref<Kiln::Text> _news;
};

} // namespace Quorvel::Tillwick
