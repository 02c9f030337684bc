#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Event.h"

namespace Quorvel::Tillwick {

class GemShopManager;
class ILocalizationService;
class MainShopSection;
class PlayerData;
class PriceButton;
struct GemItem;

// A row that sells something for gems. It finds the item in its own container.
class GemMenuItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GemItem& item) { _item = &item; }
    static constexpr auto Injection = &GemMenuItem::Init;
    void OnCreated() override;

    static Kiln::SceneObject& MakeRow(const MainShopSection& section, const GemItem& item,
                                      const char* row = "Farmshop/Items/GemItem");

    void Buy();
    Kiln::Event<> OnBought;

private:
    void ShowAmount(const std::string& amount);
    void ShowBadge();

    const GemItem* _item = nullptr;
    Kiln::Need<GemShopManager> _shop{*this};
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Text> _title;
    Kiln::Ref<Kiln::Text> _rewardText;
    Kiln::Ref<PriceButton> _price;
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Image> _badge; // what it turns golden, as long as that isn't
    Kiln::Ref<Kiln::SceneObject> _popularRibbon;
};

} // namespace Quorvel::Tillwick
