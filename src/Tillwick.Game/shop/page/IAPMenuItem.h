#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"

#include <string>

namespace Quorvel::Tillwick {

class CouponState;
class IAPManager;
class ILocalizationService;
class MainShopSection;
class PurchaseView;
class UIState;
struct IAPItem;
struct IAPTransactionState;

// A row that sells a gem pack or a pet for money. It finds the product in its own container. In a row of
// gems, a CouponCardDecorator shows their number.
class IAPMenuItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // If coupons is null, all packs have their usual size.
    void Init(const IAPItem& item, const CouponState* coupons);
    static constexpr auto Injection = &IAPMenuItem::Init;
    void OnCreated() override;

    static Kiln::SceneObject& MakeRow(const MainShopSection& section, const IAPItem& item,
                                      const char* row = "Farmshop/Items/IAPItem");

    // Whether the product is on sale. A row with a CouponCardDecorator shows that without this.
    Kiln::Stream<bool> OnSale() const;
    void Buy();
    // Shows the row's own link to the terms, for a row outside its section.
    void ShowDisclaimer(bool enabled) { _disclaimerButton->SetActive(enabled); }

    // The picture of a product; other screens show it too.
    static std::string PackArtResource(const IAPItem& item);
    // Whether to close the shop, to show the pet that was just bought.
    static bool ClosesPetShop(const IAPTransactionState& purchase, const IAPItem& item, bool isShopOpen);

private:
    std::string RewardTextOf(const IAPItem& item) const;
    void TakeStoreTitle();

    const IAPItem* _item = nullptr; // from the catalog
    const CouponState* _coupons = nullptr;
    Kiln::Need<IAPManager> _store{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Ref<Kiln::Text> _title;
    Kiln::Ref<Kiln::Text> _rewardText;
    Kiln::Ref<Kiln::Text> _petFlavourText; // only on rows of pets
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::SceneObject> _disclaimerButton; // only on rows of gems
    Kiln::Ref<PurchaseView> _purchaseView;
};

} // namespace Quorvel::Tillwick
