#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Slider.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/config/ILocalizationService.h"

namespace Quorvel::Tillwick {

class GameService;

// The counters of the HUD. Amounts roll up to what was gained, and a counter shows once it matters: a new
// player sees only the coins.
class HudTexts : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(GameService& game, ILocalizationService& texts);
    static constexpr auto Injection = &HudTexts::Init;
    void OnStart() override;

private:
    // Shows the text's counter while it matters and the HUD is shown.
    void ShowWith(const Kiln::Ref<Kiln::Text>& text, const Kiln::Stream<bool>& matters);
    void Show(Kiln::SceneObject& counter, const Kiln::Stream<bool>& matters);

    GameService* _game = nullptr;
    ILocalizationService* _texts = nullptr;

    Kiln::Ref<Kiln::Text> _money;
    Kiln::Ref<Kiln::Text> _earningsPerSecond;
    Kiln::Ref<Kiln::Text> _gems;
    Kiln::Ref<Kiln::Text> _seeds;
    Kiln::Ref<Kiln::Text> _season;
    Kiln::Ref<Kiln::Text> _level;
    Kiln::Ref<Kiln::Slider> _levelProgress;
};

} // namespace Quorvel::Tillwick
