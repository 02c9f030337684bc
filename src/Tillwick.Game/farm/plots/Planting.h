#pragma once

#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "UIReference/UIReferenceModel.h"

#include <map>

namespace Quorvel::Tillwick {

class GameService;
class PlotManager;
class UIState;

// The player plants: in the place of the plots stand panels, on which stacks are bought. A button begins and
// ends it. It counts as a menu, so whatever menu opens ends it too.
class Planting : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    void FollowButton(); // after it was switched
    // That of an open plot.
    Kiln::SceneObject& PanelAt(int farmPosition) const { return *_panels.at(farmPosition); }

private:
    void MakePanel(PlotManager& plot);
    void ShowPlots(bool shown) const;

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    std::map<int, Kiln::Ref<Kiln::SceneObject>> _panels; // by farm position

    // Parts of the scene.
    Kiln::Ref<Kiln::Toggle> _button;
    Kiln::Ref<Kiln::SceneObject> _menu;
    Kiln::Ref<Kiln::SceneObject> _place; // of the panels
    ObjectTemplate _panel;
};

} // namespace Quorvel::Tillwick
