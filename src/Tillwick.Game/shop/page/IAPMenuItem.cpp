/*
 * Fills one row of the shop with a product's texts and picture, starts its purchase, and follows
 * the store's news about it. Init has to run before OnCreated, which uses the product at once.
 * After that, two subscriptions do the work: one replaces the title when the store's data arrives,
 * the other may close the shop after a purchase. Whether a product is a pet or a gem pack is
 * decided by looking up its name with Pet::Find.
 */
#include "Tillwick.Game/shop/page/IAPMenuItem.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/offers/coupons/window/CouponCardDecorator.h"
#include "Tillwick.Game/shop/Pet.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/PurchaseView.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<IAPMenuItem> listed;

void IAPMenuItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<IAPMenuItem>(info)
        .Field("Title", &IAPMenuItem::_title)
        .Field("RewardText", &IAPMenuItem::_rewardText)
        .Field("PetFlavourText", &IAPMenuItem::_petFlavourText)
        .Field("Picture", &IAPMenuItem::_picture)
        .Field("DisclaimerButton", &IAPMenuItem::_disclaimerButton)
        .Field("PurchaseView", &IAPMenuItem::_purchaseView)
        .Member("OnSale", &IAPMenuItem::OnSale)
        .Operation("Buy", &IAPMenuItem::Buy);
}

// Keeps only the addresses, so the product and the coupons must outlive the row.
void IAPMenuItem::Init(const IAPItem& item, const CouponState* coupons) {
    _item = &item;
    _coupons = coupons;
}

Kiln::SceneObject& IAPMenuItem::MakeRow(const MainShopSection& section, const IAPItem& item,
                                        const char* row) {
    return section.MakeRow(row, item);
}

void IAPMenuItem::OnCreated() {
    Object().SetName(_item->Name);
    _title->SetText(_texts->Text(_item->Name));
    _rewardText->SetText(RewardTextOf(*_item));
    if (_petFlavourText) _petFlavourText->SetText(_texts->Text(_item->Name + ".flavour"));
    _picture->SetPicture({PackArtResource(*_item)});
    if (auto* decorator = Get<CouponCardDecorator>()) decorator->Show(*_item);
    Add(_store->ProductDataFetched().Subscribe([this](bool) { TakeStoreTitle(); }));
    _purchaseView->SetProduct(_item->StoreProductId);
    // Purchases of other products arrive here too, so ClosesPetShop compares each one with this
    // row's product.
    Add(_store->IAPCompleted.Subscribe([this](const IAPTransactionState& purchase) {
        auto& menu = _uiState->MenuOpen;
        const bool isShopOpen = menu.Value() == Menu::FarmImprovementsFullscreen;
        if (ClosesPetShop(purchase, *_item, isShopOpen)) menu.Set(Menu::None);
    }));
}

// Shows the store's title, because the player's bill has it too.
void IAPMenuItem::TakeStoreTitle() {
    const auto title = _item->asDictionary()["Title"];
    // An empty title leaves the localized one from OnCreated in place.
    if (!title.empty()) _title->SetText(title);
}

Kiln::Stream<bool> IAPMenuItem::OnSale() const { return Kiln::Just(_item->OnSale); }

void IAPMenuItem::Buy() {
    // The coupon's grant is requested at each purchase, not kept from when the row was made.
    // Without coupons, none is passed on.
    _store->BuyIAP(*_item, "store",
                   {.Coupon = _coupons ? _coupons->CreateGrantIfEligible(*_item) : std::nullopt});
}

std::string IAPMenuItem::RewardTextOf(const IAPItem& item) const {
    const auto& amount = item.Reward.Amount;
    // A pet's amount is no number of gems: ShownBoost turns it into the figure for the perk's
    // text.
    if (const auto* pet = Pet::Find(item.Name))
        return _texts->Text(item.Name + ".perk",
                            {PlayerNumbers::Localized(pet->ShownBoost(amount.ToFloat()))});
    return _texts->Text("CODE.IapItem.AmountOfGems.Text", {amount.ToString()});
}

std::string IAPMenuItem::PackArtResource(const IAPItem& item) {
    if (const auto* pet = Pet::Find(item.Name)) return pet->Picture;
    // Pack number 3 gives "gems/3". A number of 0 or less gives the plain "gem".
    const int number = EligibleGemPacks::PackNumber(item);
    return number > 0 ? "gems/" + std::to_string(number) : "gem";
}

// Products are matched by their bundle ID. Buying gems leaves the shop open, because Pet::Find
// finds no pet for them.
bool IAPMenuItem::ClosesPetShop(const IAPTransactionState& purchase, const IAPItem& item, bool isShopOpen) {
    return isShopOpen && purchase.Item->BundleId == item.BundleId && Pet::Find(item.Name);
}

} // namespace Quorvel::Tillwick
