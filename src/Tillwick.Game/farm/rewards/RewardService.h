#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/objects/Ref.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/cards/shoeboxes/IGachaService.h"
#include "Tillwick.Game/farm/rewards/GiveRewardPayload.h"
#include "Tillwick.Game/farm/rewards/RewardGiven.h"

namespace Quorvel::Tillwick {

class CardData;
class GameFeatures;
class GameService;
class PlotManager;
class Prestige;
class Purchases;
class TimeSkipService;
struct CouponGrant;
struct IAPItem;

// Grants every reward of the game, and reports it by RewardGiven.
class RewardService : public Kiln::IInitializable {
public:
    // The gacha service may be null. Then rewards of card pieces raise an error.
    RewardService(GameService& game, Purchases& purchases, TimeSkipService& timeSkip,
                  const Prestige& prestige, IGachaService* gacha)
        : _game(game), _purchases(purchases), _timeSkip(timeSkip), _prestige(prestige), _gacha(gacha) {}

    void Initialize() override;

    // Subscribers to RewardGiven have run when this returns. Rewards that act on a crop need the payload.
    Tillwick::RewardGiven GiveReward(const GiveRewardPayload& payload);
    Tillwick::RewardGiven GiveReward(const Reward& reward, IncomeType incomeType) {
        return GiveReward({.Reward = reward, .IncomeType = incomeType});
    }
    const Kiln::Subject<Tillwick::RewardGiven> RewardGiven;
    // Grants everything in a product except event goals. A coupon makes the main reward bigger. If one reward
    // fails, the others are still granted.
    void AddGrantedIAPReward(const IAPItem& product, IncomeType incomeType,
                             const std::optional<CouponGrant>& coupon);
    void AddIAPReward(const IAPItem& product, IncomeType incomeType);
    // Grants the rewards that unlock a feature, unless it is unlocked already.
    void EnsureFeatures(const std::vector<Reward>& rewards);
    // Pays what was collected in the sun and isn't paid yet.
    void PaySunCoins();

    // Returns the bonus for all coins after a reward. The first reward replaces the neutral 1, later ones are
    // added.
    static std::int32_t GlobalBonusWith(std::int32_t more, std::int32_t owned) {
        return owned == 1 ? more : owned + more;
    }

    // What the reward is worth now.
    Kiln::ReadOnlyProperty<BigDouble> RewardAmount(const Reward& reward, IncomeType incomeType) const;

    // Returns the property that is true once the feature is unlocked.
    static Kiln::Property<bool>& ToFeature(GameFeatures& features, FeatureUnlock unlock);
    Kiln::Property<bool>& ToFeature(FeatureUnlock unlock) const;

private:
    Tillwick::RewardGiven GiveResource(const Reward& reward, IncomeType incomeType);
    void GiveOfProduct(const Reward& reward, IncomeType incomeType, const std::string& bundleId);
    void GiveBooster(const Reward& reward);
    void GiveToCrop(const Reward& reward, const std::string& cropName);

    BigDouble BalanceOf(CurrencyType currency) const;
    Kiln::ReadOnlyProperty<BigDouble>
    ShareOfBalance(const Reward& reward, const Kiln::Property<BigDouble>& balance, BigDouble minimum) const;
    BigDouble Minimum(const Reward& reward, IncomeType incomeType, std::int64_t gift,
                      std::int64_t offer) const;

    void CompleteEventGoals(const std::string& eventId);
    void ExtendGemSubscription(int days);
    // Unlocks the first locked plots up to this position.
    void OpenPlots(int lastPosition, int atMost);
    std::string AnyCropFor(const PlotManager& plot) const;
    void GivePieces(const std::string& cropName, int count, bool unique);
    CardData& CardOf(const std::string& cropName) const;

    GameService& _game;
    Purchases& _purchases;
    TimeSkipService& _timeSkip;
    const Prestige& _prestige;
    IGachaService* _gacha;
};

} // namespace Quorvel::Tillwick
