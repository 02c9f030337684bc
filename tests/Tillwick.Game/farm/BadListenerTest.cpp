/*
 * Checks that subscribers which throw do not disturb the farm's economy. The same day is played
 * twice from the same save, first undisturbed and then with a failing subscriber on many streams
 * of the game, and both runs must earn the same coins.
 */
#include "Kiln/base/Files.h"
#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

class BadListenerTest : public FarmTest {
protected:
    // Plays for two minutes every two hours, collecting crop and buying stacks. Returns the coins.
    double CoinsOfADay(bool hasFailingSubscribers) {
        auto& carrots = farm.Open(1);
        auto& cows = farm.Open(2);
        if (hasFailingSubscribers) AddFailingSubscribers();
        for (int visit = 0; visit < 12; ++visit) {
            for (int round = 0; round < 20; ++round) {
                // Half-second frames make 13 frames a round. 20 rounds are 130 seconds of play.
                farm.Play(6.5, 0.5);
                carrots.CollectCrop();
                cows.CollectCrop();
                Shop().BuyProductionStack(carrots);
            }
            // The farmer comes at the end of the fourth visit, so the day has absences both
            // without and with one.
            if (visit == 3) cows.AddFarmer();
            farm.Leave(2 * 60 * 60);
        }
        return Coins();
    }

    // The fold subscribes to the streams one by one, each with its own value type.
    template <class... T> void AddFailingSubscribersTo(const Kiln::Stream<T>&... streams) {
        (listeners.Add(streams.Subscribe([](const T&) { throw Kiln::Error("a bad listener"); })), ...);
    }
    void AddFailingSubscribers() {
        auto& funds = Game().Funds;
        auto& saves = farm.saves->saveLoad;
        AddFailingSubscribersTo(farm.Get<RewardService>().RewardGiven, funds.Income, funds.Spend,
                                Game().Plots.CollectSwipes, Game().CurrentLocation.Money, Player().Experience,
                                Player().LastSaved, saves.Saving(), saves.SavedSnapshots(),
                                Kiln::EveryFrame(), farm.engine.WhenPaused());
        // Locked plots are included, since the loop takes every plot in the list.
        for (const auto& plot : Game().Plots) {
            const auto& state = *plot->State;
            AddFailingSubscribersTo(plot->Collected, plot->cropReady, plot->accumulatedProfit,
                                    state.AccumulatedCrop, state.Farming, state.FarmingStarted,
                                    state.FarmTimer, state.ProductionAmount, state.Locked);
        }
    }

    // Keeps the subscriptions alive after the helpers return. As a member of the derived class it
    // is destroyed before the farm in the base class.
    Kiln::Subscriptions listeners;
};

TEST_F(BadListenerTest, AFailingSubscriberCostsNoCoins) {
    const std::string file = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE;
    // Read before anything is played, so that the second run can start from the same save.
    const std::string newPlayer = Kiln::ReadFile(file);
    const double coins = CoinsOfADay(false);
    EXPECT_GT(coins, 0);

    Kiln::WriteFileWhole(file, newPlayer);
    farm.Restart();
    log.expectsErrors = true;
    // The steps are the same in the same order, so the sums must match exactly, without a
    // tolerance.
    EXPECT_EQ(CoinsOfADay(true), coins);
    // Shows that the listeners really failed, again and again. The day has 12 * 20 * 13 = 3120
    // frames of play, so the one on EveryFrame alone can pass this number.
    EXPECT_GT(log.Entries().size(), 1000U);
}

} // namespace Quorvel::Tillwick
