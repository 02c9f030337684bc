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

// A row that sells a gem pack, a bundle or a pet for money. It finds the product in its own container. A row
// of gems has a CouponCardDecorator that tells their number.
class IAPMenuItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // Without coupons every pack is as big as always.
    void Init(const IAPItem& item, const CouponState* coupons);
    static constexpr auto Injection = &IAPMenuItem::Init;
    void OnCreated() override;

    static Kiln::SceneObject& MakeRow(const MainShopSection& section, const IAPItem& item,
                                      const char* row = "Farmshop/Items/IAPItem");

    // For rows without a CouponCardDecorator, which tells it of gems.
    Kiln::Stream<bool> OnSale() const;
    void Buy();
    // A row away from the others brings its own way to the terms.
    void ShowDisclaimer(bool enabled) { _disclaimerButton->SetActive(enabled); }

    // The picture of a product; other screens show it too.
    static std::string PackArtResource(const IAPItem& item);
    // Whoever has bought a pet wants to see it.
    static bool ClosesPetShop(const IAPTransactionState& purchase, const IAPItem& item, bool isShopOpen);

private:
    std::string RewardTextOf(const IAPItem& item) const;
    void TakeStoreTitle();

    const IAPItem* _item = nullptr; // of the catalog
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
