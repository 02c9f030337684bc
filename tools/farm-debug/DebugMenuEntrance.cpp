#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/scenes/ExtraInstaller.h"
#include "Tillwick.DebugMenu/DebugMenuManager.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/settings/SettingsMenuManager.h"

namespace Quorvel::Tillwick {

namespace {

// Opens the debug menu when the player taps the version in the settings menu.
class DebugMenuEntrance : public Kiln::IInitializable {
public:
    DebugMenuEntrance(const GameService& game, const UIState& uiState, const GameInstantiator& instantiator)
        : _game(game), _uiState(uiState), _instantiator(instantiator) {}

    void Initialize() override {
        _game.Farm->Add(_uiState.MenuOpen.Filter([](const auto& menu) { return menu == Menu::Settings; })
                            .DelayFrames(1) // until the menu exists
                            .Subscribe([this](const auto&) { MakeVersionTappable(); }));
    }

private:
    // The menu is kept while closed, so the version may have its button already.
    void MakeVersionTappable() const {
        const auto* settings = Kiln::Engine::Current().world.FindComponent<SettingsMenuManager>();
        auto* version = settings ? settings->Object().FindDescendant("version") : nullptr;
        if (!version || version->Get<Kiln::Button>()) return;
        version->Get<Kiln::Text>()->IsTouchable = true;
        version->Add(version->AddComponent<Kiln::Button>().OnClick.Raised().Subscribe(
            [this](auto) { DebugMenuManager::Open(_game, _instantiator); }));
    }

    const GameService& _game;
    const UIState& _uiState;
    const GameInstantiator& _instantiator;
};

void InstallBindings(Kiln::Container& container) {
    if (Kiln::Engine::Current().scenes.Name() == "Main" && container.Parent())
        container.Bind<DebugMenuEntrance>().AtStart();
}
const Kiln::ExtraInstaller installer(InstallBindings);

} // namespace

} // namespace Quorvel::Tillwick
