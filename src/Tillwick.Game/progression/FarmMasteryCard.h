#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"

namespace Quorvel::Tillwick {

class CardData;
class DailyLoginService;
class GachaService;
class ILocalizationService;

// A card in the album. It is drawn into a picture once, and again when the player gets on with it: thirty
// cards with all their pieces would be much to draw while a finger scrolls.
class FarmMasteryCard : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const CardData& card, const GachaService& gacha, const DailyLoginService& calendar,
              const ILocalizationService& texts);
    static constexpr auto Injection = &FarmMasteryCard::Init;
    void OnDestroyed() override;

private:
    void Show();
    std::string Caption() const;
    std::string PictureName() const;

    const CardData* _data = nullptr;
    const GachaService* _gacha = nullptr;
    const DailyLoginService* _calendar = nullptr;
    const ILocalizationService* _texts = nullptr;

    Kiln::Ref<Kiln::SceneObject> _card; // hidden but for the moment in which it is drawn
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Image> _silhouette;
    Kiln::Ref<Kiln::Text> _name;
};

} // namespace Quorvel::Tillwick
