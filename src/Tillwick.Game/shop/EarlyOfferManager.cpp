/*
 * Presents one store product, found by the bundle id in the settings, and sells it. On creation it
 * gives the product's store id to the purchase view and makes hidden lines for the rewards; a line
 * appears once its text stream sends. The reward texts all come through RewardOfType, which waits
 * for the store's data. While the component is enabled it listens for completed purchases, and one
 * of the same bundle brings up the thanks and closes the menu.
 */
#include "Tillwick.Game/shop/EarlyOfferManager.h"

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/PurchaseView.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<EarlyOfferManager> listed;

void EarlyOfferManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EarlyOfferManager>(info)
        .Field("Lines", &EarlyOfferManager::_lines)
        .Field("Line", &EarlyOfferManager::_line)
        .Field("PurchaseView", &EarlyOfferManager::_purchaseView)
        .Member("OnSale", &EarlyOfferManager::OnSale)
        .Member("IsDailyGemsOffer", &EarlyOfferManager::IsDailyGemsOffer)
        .Member("DailyGemRewardText", &EarlyOfferManager::DailyGemRewardText)
        .Member("DailyGemRewardDescription", &EarlyOfferManager::DailyGemRewardDescription)
        .Member("DirectGemRewardText", &EarlyOfferManager::DirectGemRewardText)
        .Member("DirectGoldRewardText", &EarlyOfferManager::DirectGoldRewardText)
        .Member("PetModifierText", &EarlyOfferManager::PetModifierText)
        .Operation("BuyOffer", &EarlyOfferManager::BuyOffer);
}

void EarlyOfferManager::OnCreated() {
    // With no product for the configured id, the view is left without one. The lines below are
    // still made, but stay hidden because RewardOfType then gives an empty stream.
    if (const auto offer = Offer()) _purchaseView->SetProduct(offer->StoreProductId);
    AddLine("gem", DailyGemRewardText());
    AddLine("gems/5", DailyGemRewardDescription());
    AddLine("gem", DirectGemRewardText());
    // DirectGoldRewardText sends a bare amount, so the sentence around it is added here.
    AddLine("coins", DirectGoldRewardText().Map([this](const std::string& amount) {
        return _texts->Text("dailylogin.Reward.multiplyCoins", {amount});
    }));
    AddLine("dog", PetModifierText());
}

void EarlyOfferManager::OnEnabled() {
    // Set on showing, not on buying: an offer that is closed without a purchase counts as seen
    // too.
    _game->Player.HasSeenEarlyBundleOffer.Set(true);
    // OnDisabled clears this subscription, so a purchase that completes while the component is
    // disabled gets no thanks from here.
    _purchase = _store->IAPCompleted
                    .Filter([this](const IAPTransactionState& purchase) {
                        return ClosesEarlyOffer(purchase, _game->settings.EarlyOfferBundleId);
                    })
                    .Subscribe([this](const IAPTransactionState& purchase) {
                        // The filter has already turned away purchases without an item, which this
                        // dereference relies on.
                        Thank(*purchase.Item);
                        _uiState->MenuOpen.Set(Menu::None);
                    });
}

// Adds a line, which stays hidden until its text is sent.
void EarlyOfferManager::AddLine(const char* picture, const Kiln::Stream<std::string>& text) {
    auto& line = _instantiator->Instantiate(_line, *_lines);
    line.FindChild("picture")->Get<Kiln::Image>()->SetPicture({picture});
    // Has to come before the subscription: a stream that sends at once while being subscribed to
    // would show the line, and hiding it afterwards would undo that.
    line.SetActive(false);
    // The line itself holds the subscription, since the callback keeps a reference to the line and
    // must not outlive it.
    line.Add(text.Subscribe([&line](const std::string& now) {
        line.FindChild("label")->Get<Kiln::Text>()->SetText(now);
        line.SetActive(true);
    }));
}

// The product

std::shared_ptr<const IAPItem> EarlyOfferManager::Offer() const {
    return IAPManager::Find(_game->settings.EarlyOfferBundleId);
}

// Answers from the product as it is at the time of the call and doesn't wait for the store's data.
// An unknown product counts as not on sale.
Kiln::Stream<bool> EarlyOfferManager::OnSale() const {
    const auto offer = Offer();
    return Kiln::Just(offer && offer->OnSale);
}

Kiln::Stream<bool> EarlyOfferManager::IsDailyGemsOffer() const {
    const auto offer = Offer();
    if (!offer) return {};
    // Looks at the main reward alone. Daily gems among the extra rewards give false here, although
    // RewardOfType would find them.
    const bool isDaily = offer->Reward.Type == RewardType::dailyGems;
    // The filter lets only true through, so nothing is sent while the data is missing. The map
    // then replaces that true with the answer, which can be false.
    return _store->ProductDataFetched().Filter(RXExt::IsTrue).Map([isDaily](bool) { return isDaily; });
}

Kiln::Stream<Reward> EarlyOfferManager::RewardOfType(RewardType type) const {
    const auto offer = Offer();
    if (!offer) return {};
    // This is a copy, so adding the main reward leaves the product's own list as it was. The main
    // reward goes last and the search takes the first match: if an extra reward and the main one
    // have the same type, the extra one is sent.
    auto rewards = offer->ExtraRewards;
    rewards.push_back(offer->Reward);
    const auto found = std::ranges::find(rewards, type, &Reward::Type);
    if (found == rewards.end()) return {};
    // Captures the reward by value, because the local list is gone by the time the store's data
    // arrives.
    return _store->ProductDataFetched().Filter(RXExt::IsTrue).Map([reward = *found](bool) { return reward; });
}

Kiln::Stream<std::string> EarlyOfferManager::DailyGemRewardText() const {
    return RewardOfType(RewardType::dailyGems).Map([this](const Reward& days) {
        return _texts->Text("brusk.iap.early.bundle.descriptionDaily",
                            {_game->settings.GemSubscriptionDailyAmount, days.IntAmount()});
    });
}

// Gives the total over all days, where DailyGemRewardText gives the two factors: 20 gems a day for
// 7 days are passed as 140 here and as 20 and 7 there.
Kiln::Stream<std::string> EarlyOfferManager::DailyGemRewardDescription() const {
    return RewardOfType(RewardType::dailyGems).Map([this](const Reward& days) {
        return _texts->Text("brusk.iap.early.bundle.descriptionDailyDetail",
                            {_game->settings.GemSubscriptionDailyAmount * days.IntAmount()});
    });
}

Kiln::Stream<std::string> EarlyOfferManager::DirectGemRewardText() const {
    return RewardOfType(RewardType::addToGems).Map([this](const Reward& gems) {
        return _texts->Text("CODE.IapItem.AmountOfGems.Text", {gems.IntAmount()});
    });
}

Kiln::Stream<std::string> EarlyOfferManager::DirectGoldRewardText() const {
    // The amount is itself a stream, hence SwitchMap. Each amount it sends is formatted anew, so
    // the line's text can change while it is shown.
    return RewardOfType(RewardType::multiplyCoins).SwitchMap([this](const Reward& coins) {
        return _rewards->RewardAmount(coins, IncomeType::Iap).Map([](BigDouble amount) {
            return PlayerNumbers::Amount(amount);
        });
    });
}

Kiln::Stream<std::string> EarlyOfferManager::PetModifierText() const {
    return RewardOfType(RewardType::multiplyOfflineCoins).Map([this](const Reward& boost) {
        // Uses the text of the pet in Pet::All that has this same reward type as its perk. The two
        // have to stay in step.
        return _texts->Text("brusk.pet.pet2.perk", {PlayerNumbers::Localized(boost.Amount)});
    });
}

// Buying

void EarlyOfferManager::BuyOffer() {
    const auto offer = Offer();
    // Both the product and the store's data are needed. Otherwise nothing is bought, no coupon
    // grant is created, and the call ends with the log message below.
    if (offer && _store->ProductDataFetched().Value())
        return _store->BuyIAP(*offer, "offer", {.Coupon = _coupons->CreateGrantIfEligible(*offer)});
    Debuggable::debug(*this, "IAP products are not fetched. Cannot buy bundle!");
}

bool EarlyOfferManager::ClosesEarlyOffer(const IAPTransactionState& purchase, const std::string& bundleId) {
    // A purchase without an item never matches. The check has to stand first, as the comparison
    // reads the item.
    return purchase.Item && purchase.Item->BundleId == bundleId;
}

// PurchaseThanks shows the gems of the shop's packs, wherever they are bought.
void EarlyOfferManager::Thank(const IAPItem& product) const {
    // Tells only of gems that are the main reward. Without the second condition, a consumable gem
    // pack would be announced twice, here and in PurchaseThanks::ThankFor.
    if (product.Reward.Type == RewardType::addToGems && !EligibleGemPacks::IsGemShopPack(product))
        _thanks->TellOfGems(product.Reward.IntAmount());
    _thanks->OpenBundleThanksPopupMenu();
}

} // namespace Quorvel::Tillwick
