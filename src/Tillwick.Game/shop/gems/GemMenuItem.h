#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Event.h"

namespace Quorvel {
class DisclaimerToggle;
}

namespace Quorvel::Tillwick {

class GameService;
class GemShopManager;
class ILocalizationService;
class MainShopSection;
class PriceButton;
class ShoeboxAnalytics;
class UIState;
struct GemItem;

// A row that sells something for gems. It finds the item in its own container.
class GemMenuItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    static Kiln::SceneObject& MakeRow(const MainShopSection& section, const GemItem& item,
                                      const char* row = "Farmshop/Items/GemItem");

    void Buy();
    // Reports a tap on a shoebox to analytics, whether or not it is bought.
    void TrackShoeboxTap() const;
    Kiln::Event<> OnBought;

private:
    void ShowAmount(const std::string& amount);
    void ShowBadge();
    void ShowInfoOfTimeSkips();

    Kiln::Need<const GemItem> _item{*this};
    Kiln::Need<GemShopManager> _shop{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ShoeboxAnalytics> _analytics{*this};
    Kiln::Need<const UIState> _uiState{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Text> _title;
    Kiln::Ref<Kiln::Text> _rewardText;
    Kiln::Ref<PriceButton> _price;
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Image> _badge; // what the item turns golden, if it isn't yet
    // Only in rows of the section for gem items.
    Kiln::Ref<DisclaimerToggle> _timeSkipInfoToggle;
    Kiln::Ref<Kiln::SceneObject> _popularRibbon;
};

} // namespace Quorvel::Tillwick
