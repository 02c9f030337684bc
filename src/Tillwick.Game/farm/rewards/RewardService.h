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

// Grants every reward of the game, whoever promised it, and tells what was granted.
class RewardService : public Kiln::IInitializable {
public:
    // Without shoeboxes, rewards of card pieces raise an error.
    RewardService(GameService& game, Purchases& purchases, TimeSkipService& timeSkip,
                  const Prestige& prestige, IGachaService* gacha)
        : _game(game), _purchases(purchases), _timeSkip(timeSkip), _prestige(prestige), _gacha(gacha) {}

    void Initialize() override;

    // Everyone who hears of the reward has run when this returns. Rewards that act on a crop need the
    // payload.
    Tillwick::RewardGiven GiveReward(const GiveRewardPayload& payload);
    Tillwick::RewardGiven GiveReward(const Reward& reward, IncomeType incomeType) {
        return GiveReward({.Reward = reward, .IncomeType = incomeType});
    }
    const Kiln::Subject<Tillwick::RewardGiven> RewardGiven;
    // All that a product holds; with a coupon, the main reward is bigger. What can't be granted holds up none
    // of the others.
    void AddGrantedIAPReward(const IAPItem& product, IncomeType incomeType,
                             const std::optional<CouponGrant>& coupon);
    void AddIAPReward(const IAPItem& product, IncomeType incomeType);
    // Opens those features among the rewards that aren't open yet.
    void EnsureFeatures(const std::vector<Reward>& rewards);
    // Pays what was collected in the sun and isn't paid yet.
    void PaySunCoins();

    // What a reward makes of the bonus for all coins. The first one takes the place of the neutral 1.
    static std::int32_t GlobalBonusWith(std::int32_t more, std::int32_t owned) {
        return owned == 1 ? more : owned + more;
    }

    // What the reward is worth now.
    Kiln::ReadOnlyProperty<BigDouble> RewardAmount(const Reward& reward, IncomeType incomeType) const;

    // The feature's switch.
    static const Kiln::Property<bool>& ToFeature(const GameFeatures& features, FeatureUnlock unlock);
    const Kiln::Property<bool>& ToFeature(FeatureUnlock unlock) const;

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
    // The first ones that are locked, up to that position.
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
