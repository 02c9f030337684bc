/*
 * Fills the popup once from the product on offer, and again with prices whenever the store reports
 * its product data. OnCreated fixes the product, then the main reward, the extra rewards and the
 * daily gems are written from it. The store's texts come last and may replace the title. Without a
 * product the properties keep their defaults and buying does nothing.
 */
#include "Tillwick.Game/offers/bundles/UIOfferPopup.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/crops/PlotData.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/progression/MasteryCardImageManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/PurchaseView.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIOfferPopup> listed;

void UIOfferPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIOfferPopup>(info)
        .Field("CropReward", &UIOfferPopup::_card)
        .Field("MainReward", &UIOfferPopup::_picture)
        .Field("Amount", &UIOfferPopup::_amount)
        .Field("Description", &UIOfferPopup::_description)
        .Field("ExtraRewards", &UIOfferPopup::_extraRewards)
        .Field("ExtraReward", &UIOfferPopup::_extraReward)
        .Field("Odds", &UIOfferPopup::_odds)
        .Field("PurchaseView", &UIOfferPopup::_purchaseView)
        .Member("OfferTitleText", &UIOfferPopup::OfferTitleText)
        .Member("CropRewardIncluded", &UIOfferPopup::CropRewardIncluded)
        .Member("OfferPriceText", &UIOfferPopup::OfferPriceText)
        .Member("OldPriceText", &UIOfferPopup::OldPriceText)
        .Member("OldPriceFetched", &UIOfferPopup::OldPriceFetched)
        .Member("DiscountPercentageText", &UIOfferPopup::DiscountPercentageText)
        .Member("DailyGemRewardText", &UIOfferPopup::DailyGemRewardText)
        .Member("DailyGemRewardDescription", &UIOfferPopup::DailyGemRewardDescription)
        .Member("DirectGemRewardText", &UIOfferPopup::DirectGemRewardText)
        .Member("OnSale", &UIOfferPopup::OnSale)
        .Member("OfferCountDownText", &UIOfferPopup::OfferCountDownText)
        .Operation("Buy", &UIOfferPopup::Buy);
}

void UIOfferPopup::OnCreated() {
    // Kept for the life of the popup, so the texts and the purchase speak of the same product even
    // if the manager moves on.
    _product = _offers->CurrentProduct();
    if (!_product) return;
    // Set before the subscription below, so that a title from the store replaces this one and not
    // the other way round.
    OfferTitleText.Set(_texts->Text(_offers->CurrentOffer.Value()->LocTitle));
    ShowMainReward(_product->Reward);
    ShowExtraRewards();
    DescribeDailyGems();
    Add(_store->ProductDataFetched().Subscribe([this](bool) { TakeStoreTexts(); }));
    _purchaseView->SetProduct(_product->StoreProductId);
}

// Emits the state at the time of the call, so it is false if asked before OnCreated has set the
// product.
Kiln::Stream<bool> UIOfferPopup::OnSale() const { return Kiln::Just(_product && _product->OnSale); }

Kiln::Stream<std::string> UIOfferPopup::OfferCountDownText() const {
    return _player->OfferTimer
        .Map([](float seconds) { return TextUtils::FormatSeconds(static_cast<std::int64_t>(seconds)); })
        .Distinct();
}

void UIOfferPopup::ShowMainReward(const Reward& reward) {
    const int amount = reward.IntAmount(), gemsADay = _settings->GemSubscriptionDailyAmount;
    CropRewardIncluded.Set(reward.isCropReward());
    // A crop returns here and leaves the picture untouched. Its PlotName must be set, since it is
    // read without a check.
    if (reward.isCropReward()) return ShowCard(*reward.PlotName, amount);
    _picture->SetPicture({RewardView::PictureOf(reward)});
    switch (reward.Type) {
    case RewardType::multiplySun:
    case RewardType::multiplyCloud:
        return DescribeWeather(reward);
    case RewardType::dailyGems:
        // The amount counts days here: 30 days of 150 gems give "30 × 150". The description gets
        // the two numbers in the opposite order, gems a day first.
        return SetTexts(Kiln::Format("{0} × {1}", amount, gemsADay), {gemsADay, amount});
    default:
        return SetTexts(RewardView::GetRewardAmountText(reward, *_player), {amount});
    }
}

void UIOfferPopup::ShowCard(const std::string& crop, int levels) {
    // The levels are added for the card and also passed to the description, so both speak of the
    // same number.
    _cards->GetOriginalPlotObjectWithLevelsAdded(crop, levels, *_card);
    SetTexts(_texts->Text(PlotData::NameKey(crop)), {levels}, _cards->BedLine(crop));
}

void UIOfferPopup::DescribeWeather(const Reward& reward) {
    const bool isRain = reward.Type == RewardType::multiplyCloud;
    const Kiln::Property<float> bought(reward.Amount.ToFloat());
    const auto& now = isRain ? _weather->CurrentRainCropMultiplierWhenRaining
                             : _weather->CurrentSunProfitMultiplierWhenSunny;
    // Works out the multiplier as if the reward were already bought, without giving it to the
    // player. With 1.5 now and 2.25 then, the headline shows the gain of 0.75, and the description
    // gets both factors.
    const auto then = isRain ? _weather->RainMultiplierWith(bought) : _weather->SunMultiplierWith(bought);
    // PlayerNumbers::Factor would show less than 1 as "0.0X".
    const auto more = PlayerNumbers::Localized(Kiln::NumberText(then.Value() - now.Value(), "G3"));
    SetTexts("+" + more + "X", {PlayerNumbers::Factor(now.Value()), PlayerNumbers::Factor(then.Value())});
}

void UIOfferPopup::SetTexts(const std::string& headline, const std::vector<Kiln::FormatValue>& details,
                            const std::string& lastLine) {
    _amount->SetText(headline);
    // Needs a current offer, whose text takes the details in their given order. The last line is
    // appended without a separator, so it has to bring its own.
    _description->SetText(_texts->Text(_offers->CurrentOffer.Value()->LocText, details) + lastLine);
}

void UIOfferPopup::ShowExtraRewards() {
    // Starts with the main reward, which gets no tile in the loop but must still bring up the
    // odds.
    bool hasShoeboxes = _product->Reward.Type == RewardType::addToShoeboxes;
    for (const auto& reward : _product->ExtraRewards) {
        if (reward.Type == RewardType::none) continue;
        hasShoeboxes |= reward.Type == RewardType::addToShoeboxes;
        // The tile gets its own copy of the reward through its context, so it doesn't depend on
        // the product's list.
        const auto& tile = _instantiator->InstantiateWithObjectContext(
            _extraReward, std::make_shared<Reward>(reward), _extraRewards.Get());
        if (_product->BundleId == _settings->BundleOfferedAfterSun) HideFreeRibbon(tile);
    }
    _odds->SetActive(hasShoeboxes);
}

void UIOfferPopup::DescribeDailyGems() {
    // The main reward goes first, so it wins over an extra one of the same type. Only the first
    // match is described.
    std::vector<Reward> rewards{_product->Reward};
    rewards.insert(rewards.end(), _product->ExtraRewards.begin(), _product->ExtraRewards.end());
    const auto found = std::ranges::find(rewards, RewardType::dailyGems, &Reward::Type);
    if (found == rewards.end()) return;
    // With 30 days and 150 gems a day, the first text gets 150 and 30, and the other two get the
    // total of 4500.
    const int days = found->IntAmount(), gemsADay = _settings->GemSubscriptionDailyAmount;
    DailyGemRewardText.Set(_texts->Text("brusk.iap.early.bundle.descriptionDaily", {gemsADay, days}));
    DailyGemRewardDescription.Set(
        _texts->Text("brusk.iap.early.bundle.descriptionDailyDetail", {gemsADay * days}));
    DirectGemRewardText.Set(_texts->Text("CODE.IapItem.AmountOfGems.Text", {gemsADay * days}));
}

void UIOfferPopup::HideFreeRibbon(const Kiln::SceneObject& tile) {
    // A tile without an object of this name stays as it is, so renaming it in the template would
    // leave the ribbon visible.
    if (auto* ribbon = tile.FindDescendant("freeTag")) ribbon->SetActive(false);
}

void UIOfferPopup::TakeStoreTexts() {
    const auto& now = *_product->StoreProduct;
    // Until the store knows the product, the localized title stays and the prices are empty. The
    // next report tries again.
    if (!now) return;
    // Shows the store's title, because the player also finds it on the bill.
    const auto title = _product->asDictionary()["Title"];
    if (!title.empty()) OfferTitleText.Set(title);
    OfferPriceText.Set(now->Price);

    const auto old = IAPManager::Find(_product->OldPriceId);
    // An old product that isn't found and one without store data both end up empty here, so the
    // new price is shown without a comparison.
    const auto before = old ? *old->StoreProduct : std::nullopt;
    if (!before) return;
    const int discount = DiscountPercentage(now->DecimalPrice, before->DecimalPrice);
    OldPriceText.Set(before->Price);
    DiscountPercentageText.Set(PlayerNumbers::Percent(-discount));
    // Set after both texts, so whoever reacts to it finds them filled. An old price that is equal
    // or lower gives a discount of 0 and hence false.
    OldPriceFetched.Set(discount > 0);
}

// Calculates in hundredths: in binary, 1 - 0.7 is more than 0.3, and 30 % would be rounded up to 31.
int UIOfferPopup::DiscountPercentage(double price, double oldPrice) {
    const auto now = std::lround(price * 100), before = std::lround(oldPrice * 100);
    // Adding before - 1 rounds up: 4.99 instead of 9.99 gives (500 * 100 + 998) / 999 = 51, though
    // the exact value is about 50.05. For prices of 0 or more, the comparison also rules out a
    // division by zero.
    return now < before ? static_cast<int>(((before - now) * 100 + before - 1) / before) : 0;
}

void UIOfferPopup::Buy() {
    // The coupon is asked for at the moment of purchase, so it reflects what the player is
    // eligible for then, not when the popup opened.
    if (_product) _store->BuyIAP(*_product, "offer", {.Coupon = _coupons->CreateGrantIfEligible(*_product)});
}

} // namespace Quorvel::Tillwick
