#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"

namespace Quorvel::Tillwick {

class CardData;
class DailyLoginService;
class GachaService;
class ILocalizationService;

// A card in the album. It is drawn into a picture once, and again after changes: thirty cards with all their
// pieces would slow down scrolling.
class FarmMasteryCard : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void Show();
    std::string Caption() const;
    std::string PictureName() const;

    Kiln::Need<const CardData> _data{*this};
    Kiln::Need<const DailyLoginService> _calendar{*this};
    Kiln::Need<const GachaService> _gacha{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    Kiln::Ref<Kiln::SceneObject> _card; // hidden except while it is drawn into the picture
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Image> _silhouette;
    Kiln::Ref<Kiln::Text> _name;
};

} // namespace Quorvel::Tillwick
