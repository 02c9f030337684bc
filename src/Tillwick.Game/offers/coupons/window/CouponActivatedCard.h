#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"

namespace Quorvel::Tillwick {

class IAPManager;
class ILocalizationService;
struct IAPItem;

// Shows a pack of gems that the player's coupon makes bigger. The pack comes from the card's own container.
class CouponActivatedCard : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const IAPItem& item) { _item = &item; }
    static constexpr auto Injection = &CouponActivatedCard::Init;
    void OnCreated() override;

private:
    void ShowPrice();

    const IAPItem* _item = nullptr; // from the catalog
    Kiln::Need<const IAPManager> _store{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Text> _name;
    Kiln::Ref<Kiln::Text> _price;
    Kiln::Ref<Kiln::Image> _packArt;
};

} // namespace Quorvel::Tillwick
