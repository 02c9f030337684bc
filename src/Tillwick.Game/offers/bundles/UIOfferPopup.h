#pragma once

#include "Kiln/base/Format.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class CouponState;
class GameSettings;
class IAPManager;
class ILocalizationService;
class MasteryCardImageManager;
class OfferManager;
class PlayerData;
class PurchaseView;
class Weather;
struct IAPItem;
struct Reward;

// Shows the bundle that is on offer: what it holds, and what it costs.
class UIOfferPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Property<std::string> OfferTitleText;
    Kiln::Property<bool> CropRewardIncluded{false}; // shown as a card, not as a picture
    Kiln::Property<std::string> OfferPriceText;
    Kiln::Property<std::string> OldPriceText;
    Kiln::Property<bool> OldPriceFetched{false}; // the old price is known, and higher than now
    Kiln::Property<std::string> DiscountPercentageText;
    // The daily gems of the bundle; empty if it has none.
    Kiln::Property<std::string> DailyGemRewardText;        // how many a day, and for how many days
    Kiln::Property<std::string> DailyGemRewardDescription; // a sentence with the gems of all days
    Kiln::Property<std::string> DirectGemRewardText;       // only their number, as in "4500 gems"
    Kiln::Stream<bool> OnSale() const;
    Kiln::Stream<std::string> OfferCountDownText() const;
    void Buy();

    // Returns by how many percent the price is lower than the old one, or 0.
    static int DiscountPercentage(double price, double oldPrice);

private:
    void ShowMainReward(const Reward& reward);
    void ShowCard(const std::string& crop, int levels);
    // Says how much sun or rain counts now, and how much with this reward.
    void DescribeWeather(const Reward& reward);
    void SetTexts(const std::string& headline, const std::vector<Kiln::FormatValue>& details,
                  const std::string& lastLine = "");
    void ShowExtraRewards();
    void DescribeDailyGems();
    // Hides the ribbon that calls an extra reward free. Only for the bundle after the first sun.
    static void HideFreeRibbon(const Kiln::SceneObject& tile);
    void TakeStoreTexts();

    Kiln::Need<const OfferManager> _offers{*this};
    Kiln::Need<IAPManager> _store{*this};
    Kiln::Need<const CouponState> _coupons{*this};
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<const Weather> _weather{*this};
    Kiln::Need<const MasteryCardImageManager> _cards{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    std::shared_ptr<const IAPItem> _product;

    Kiln::Ref<Kiln::SceneObject> _card; // shows the main reward if it is a crop
    Kiln::Ref<Kiln::Image> _picture;    // shows any other main reward
    Kiln::Ref<Kiln::Text> _amount;
    Kiln::Ref<Kiln::Text> _description;
    Kiln::Ref<Kiln::SceneObject> _extraRewards;
    ObjectTemplate _extraReward;
    Kiln::Ref<Kiln::SceneObject> _odds; // opens the odds of shoeboxes
    Kiln::Ref<PurchaseView> _purchaseView;
};

} // namespace Quorvel::Tillwick
