#pragma once

#include "Tillwick.Core/data/EncryptorImpl.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/config/EventParser.h"
#include "Tillwick.Game/farm/FarmTables.h"
#include "Tillwick.Game/save/PlayerDataLoader.h"
#include "Tillwick.Game/save/SaveLoad.h"

namespace Quorvel::Tillwick {

// The tables that are needed to read a save. They have one event, of the type "Island".
class SaveTables : public FarmTables {
public:
    SaveTables() {
        Ship("events/available",
             "Type\tPlace\tStart\tHours\tTeasing\tHarvests\nIsland\tSea\t20.2.2030\t480\t24\t4");
        Ship("events/Island/goals", "Goal\tName\tReward\tType\nunlockPlotX2\tPlots\taddToGemsX5\tNORMAL");
        Ship("event_shop_items", "Id\tType\tKey\tStart\tEnd\tGems\tStock\tRewards\n"
                                 "vip\tPack\tVip\t0\t-1\t500\t1\teventVipX1\n"
                                 "speed\tBoost\tSpeed\t0\t-1\t120\t4\tmultiplyEventProductionSpeedX0.5");
        Ship("event_shop_content", "Id\tType\tKey\tStart\tEnd\tItems\nall\tGrid\tAll\t0\t-1\tvip,speed");
        Ship("tech_tree_nodes", "Id\tKey\tModifier\tLevels\tTokens\tNext\tOpen\n"
                                "soil\tSoil\tGlobalProfitMultiplierX0.1\t5\t4\train\ttrue\n"
                                "rain\tRain\tAddToRainProfitMultiplierX1\t5\t4\tsoil\tfalse");
        Ship("tutorial_goal_rewards", "Goal\tXP\tRewards\na\t10\nb\t20\nc\t30\nd\t40\ne\t50\nf\t60\ng\t70\n"
                                      "h\t80\ni\t90\nj\t100\nk\t110\nl\t120\nm\t130");
        Ship("tutorial_migration", "Step\tLevel\n5\t2\n6\t3\n12\t4");
        Ship("player_xp", "XP\tTitle\n0\tA\n100\tA\n250\tA\n500\tA\n");
    }
};

// The services that read and write saves. Create the engine and the tables first.
struct SaveServices {
    explicit SaveServices(const Kiln::Settings& settings) : encryptor(settings.Text("EncryptionKey")) {}

    EncryptorImpl encryptor;
    UnbiasedTimeService timeService{encryptor};
    std::shared_ptr<EventConfigs> events = EventConfigsFactory().Create();
    std::shared_ptr<TechTreeNodeConfigs> research = TechTreeNodeConfigsFactory().Create();
    PlotDatasFactory crops;
    PlotUpgrades plotUpgrades{crops};
    SeedUpgradesFactory seedUpgrades{crops};
    CashUpgradesFactory cashUpgrades{plotUpgrades};
    EventShopData::Factory shops;
    LocationGoalDataFactory goals;
    PlayerDataLoader loader{timeService, *events, *research, crops, seedUpgrades, cashUpgrades, shops, goals};
    SaveLoad saveLoad{loader, encryptor, timeService, nullptr};
};

} // namespace Quorvel::Tillwick
