#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/base/Text.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/data/MessageSigner.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/cards/gifts/GiftBoxCampaignData.h"
#include "Tillwick.Game/config/EventParser.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/silo/SiloUpgradeItem.h"
#include "Tillwick.Game/farm/upgrades/CashUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/UpgradeTables.h"
#include "Tillwick.Game/offers/segments/SegmentDefinition.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/progression/career/PlayerXpLevel.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/progression/research/TechTreeNodeConfig.h"
#include "Tillwick.Game/progression/research/tree/TechTreePathContainer.h"
#include "Tillwick.Game/shop/store/IAPCatalog.h"
#include "Tillwick.Game/texts/LanguageConsts.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <optional>
#include <ranges>
#include <regex>
#include <set>

namespace Quorvel::Tillwick {

// Checks the rules that connect the game's tables. One row that breaks them can stop a player for good.
class ShippedTablesTest : public testing::Test {
protected:
    ShippedTablesTest() { SetUpGame(_folder.Path()); }
    ~ShippedTablesTest() override { Kiln::ApplicationFacts::Current() = _before; }

    // Returns the rows without the header.
    static TSVTable Rows(const std::string& table) {
        auto rows = TSVParser::parser().parseResource(table);
        rows.erase(rows.begin());
        return rows;
    }
    static std::vector<std::string> Column(const std::string& table, std::size_t column) {
        std::vector<std::string> cells;
        for (const auto& row : Rows(table))
            cells.push_back(row.at(column));
        return cells;
    }
    // Includes the events that have left the calendar, because players may still have rewards there.
    static std::set<std::string> EventTypes() {
        std::set<std::string> types;
        const std::string tables = Kiln::ApplicationFacts::Current().assetsPath + "/Config/events";
        for (const auto& entry : std::filesystem::directory_iterator(tables))
            if (entry.is_directory() && !std::filesystem::is_empty(entry)) // the build leaves empty folders
                types.insert(entry.path().filename());
        for (const auto& event : *EventConfigsFactory().Create())
            types.insert(event->Type);
        return types;
    }
    // Events without a goal table of their own share one.
    static std::set<std::string> GoalTables() {
        std::set<std::string> tables;
        for (const auto& type : EventTypes()) {
            const std::string own = "events/" + type + "/goals";
            tables.insert(TSVParser::parser().HasResource(own) ? own : "goals");
        }
        return tables;
    }

    // A research node opens when a connected one is complete.
    static bool IsOpen(const TechTreeNodeConfig& node, const std::set<std::string>& complete) {
        return node.AlwaysUnlocked || std::ranges::any_of(node.ConnectedNodes, [&](const auto& id) {
                   return complete.contains(id);
               });
    }
    // Returns all nodes that a player can complete who never completes the left-out ones.
    static std::set<std::string> AllComplete(const TechTreeNodeConfigs& nodes,
                                             const std::vector<std::string>& leftOut = {}) {
        std::set<std::string> complete;
        for (std::size_t before = 1; before != complete.size();) {
            before = complete.size();
            for (const auto& [id, node] : nodes)
                if (node->MaxUpgrades > 0 && !std::ranges::count(leftOut, id) && IsOpen(*node, complete))
                    complete.insert(id);
        }
        return complete;
    }

private:
    const Kiln::ApplicationFacts _before = Kiln::ApplicationFacts::Current();
    const Kiln::TemporaryFolder _folder;
};

TEST_F(ShippedTablesTest, EveryReferencedTextExists) {
    struct Named {
        std::string table;
        std::size_t column;
        std::string before, after; // added around the cell
    };
    std::vector<Named> names = {
        {"crops", 0, "Plots.", ""},
        {"player_xp", 1, "", ""},
        {"playerGoals", 2, "", ""},
        {"career_rewards", 0, "FarmerCareer.Item.", ""},
        {"tech_tree_nodes", 1, "TechTree.Node.", ".Name"},
        {"tech_tree_nodes", 1, "TechTree.Node.", ".Lore"},
        {"gachagifts", 5, "", ""},
        {"offers", 2, "", ""},
        {"offers", 3, "", ""},
        {"main_shop_content", 1, "Shop.Tab.", ""},
        {"main_shop_content", 2, "", ""},
        {"main_shop_content_event", 1, "Shop.Tab.", ""},
        {"main_shop_content_event", 2, "", ""},
        {"iap", 3, "", ""},
        {"xpromo", 0, "XPromo.", ""},
        {"gems", 3, "", ""},
        {"gems", 4, "", ""},
        {"gems", 7, "", ""},
        {"event_shop_content", 2, "Eventshop.Content.Title.", ""},
        {"event_shop_items", 1, "Eventshop.Item.Description.", ""},
        {"event_shop_items", 2, "Eventshop.Item.Description.", ""},
        {"event_shop_items", 2, "Eventshop.Item.Title.", ""},
    };
    for (const auto& table : GoalTables())
        names.push_back({table, 1, "events.goal.description.", ""});

    std::set<std::string> keys;
    for (const auto& [table, column, before, after] : names)
        for (const auto& cell : Column(table, column))
            if (!cell.empty()) keys.insert(before + cell + after);
    for (const auto& thanks : Column("offers", 4))
        if (thanks != "none") keys.insert(thanks);
    for (const auto& name : Column("iap", 3))
        if (name.starts_with("brusk.pet.")) keys.insert({name + ".perk", name + ".flavour"});
    for (const auto& [id, node] : TechTreeNodeConfigParser::ParseNodeConfigs("tech_tree_nodes")) {
        const auto type = node->Modifier.Type;
        const auto stem =
            "TechTree.Node." +
            (type == TechTreeModifierType::IncreasePlotIncome ? Kiln::EnumText(type) : node->LocKey);
        keys.insert({stem + ".Effect", stem + ".EffectInactive"});
    }
    for (const auto& item : EventShopData("main").Items)
        for (const auto& reward : item->Rewards)
            if (reward.Type != RewardType::eventVip)
                keys.insert("events.shop.item.reward.description." + Kiln::EnumText(reward.Type));

    const auto texts = Column("texts", 0);
    for (const auto& key : keys)
        EXPECT_TRUE(std::ranges::count(texts, key)) << key;
}

// Cells with rewards that can't be read pay nothing, and nobody would notice.
TEST_F(ShippedTablesTest, AllRewardsAreReadableAndRepeatedOnesGiveNoLastingBoosts) {
    // A tenth more of everything each day would be seventeen times as much after a month.
    using enum RewardType;
    const std::set<RewardType> lasting = {
        multiplySeeds,         multiplyGlobal,         levelsToCrop,          addToCropSelection,
        multiplySun,           multiplyCloud,          multiplyMarketSeeds,   multiplyOfflineCoins,
        addToSunMultiplier,    addToCloudMultiplier,   multiplyOnlineProfits, multiplyProfitPerSeed,
        shoeboxFromAdChanceTo, multiplyProductionTime, addDailyFreeShoebox};
    struct Paid {
        std::string table;
        std::size_t column;
        bool again;
    };
    std::vector<Paid> paid = {{"tutorial_goal_rewards", 2, false},
                              {"career_rewards", 1, false},
                              {"dailyRewards", 0, true},
                              {"birdAdRewards", 0, true}};
    for (std::size_t column = 4; column <= 8; ++column)
        paid.push_back({"iap", column, false});
    for (const auto& table : GoalTables())
        paid.push_back({table, 2, true});

    for (const auto& [table, column, again] : paid)
        for (const auto& cell : Column(table, column)) {
            if (cell.empty() && !again && table != "iap") continue;
            EXPECT_NO_THROW({
                for (const auto& reward : Reward::ParseRewards(cell))
                    EXPECT_FALSE(again && lasting.contains(reward.Type)) << cell << " in " << table;
            }) << '"'
               << cell << "\" in " << table;
        }
}

// The test store charges the cents. The price beside them is for people.
TEST_F(ShippedTablesTest, APriceAndItsCentsAgree) {
    for (const auto& row : Rows("iap"))
        EXPECT_EQ(std::lround(std::stod(row.at(11)) * 100), std::stol(row.at(12))) << row.at(0);
}

// The game reports none of these mistakes, but some players would never get the bundle.
TEST_F(ShippedTablesTest, BundlesAreSoldToSegmentsThatExist) {
    const auto products = IAPCatalog::parseIAPs();
    for (const auto& id : Column("offers", 0))
        EXPECT_TRUE(products.Find(id)) << id << " isn't sold";

    const auto segments = SegmentDefinition::ParseSegments();
    for (const auto& [id, item] : products)
        for (const auto& segment : item->AvailableSegments)
            EXPECT_TRUE(std::ranges::count(segments, segment, &SegmentDefinition::Name))
                << segment << " of " << id;
    for (const auto& row : Rows("segments"))
        for (const auto& limit : row | std::views::drop(2))
            EXPECT_TRUE(Kiln::Trim(limit).empty() || Kiln::TryParse<int>(limit))
                << limit << " of " << row.at(1) << " isn't a number";
}

TEST_F(ShippedTablesTest, TheTutorialGivesEnoughExperienceForItsLevels) {
    const auto levels = PlayerXpLevel::parseLevels();
    const auto steps = PlayerCareerConfigParser::ParseTutorialRewards("tutorial_goal_rewards");
    ASSERT_EQ(steps.size(), 13U);
    constexpr std::pair<int, std::size_t> levelOfStep[] = {{2, 2}, {7, 3}, {8, 4}, {10, 5}, {13, 6}};
    for (const auto& [step, level] : levelOfStep) {
        std::int64_t experience = 0;
        for (const auto& paid : steps | std::views::take(step))
            experience += paid.XP;
        EXPECT_GE(experience, levels.at(level - 1).level + 10) << "step " << step;
    }
    EXPECT_EQ(steps[2].XP, 0) << "this step can be reached again and again";
}

TEST_F(ShippedTablesTest, TheCareerHasAllLevelsAndOpensAllFeatures) {
    const auto levels = PlayerXpLevel::parseLevels();
    const auto career = PlayerCareerConfigParser::ParseRewards("career_rewards");
    EXPECT_EQ(levels.size(), 130U);
    EXPECT_EQ(career.size(), levels.size());
    EXPECT_TRUE(std::ranges::is_sorted(levels, std::ranges::less_equal(), &PlayerXpLevel::level));

    std::set<FeatureUnlock> opened = {FeatureUnlock::gifting}; // no level opens this one
    for (const auto& row : career)
        for (const auto& reward : row.Rewards)
            if (reward.Type == RewardType::unlock) opened.insert(reward.FeatureUnlock());
    EXPECT_EQ(opened.size(), Kiln::EnumValues<FeatureUnlock>().size());
}

TEST_F(ShippedTablesTest, EveryGoalSlotAlwaysHasAGoalToOffer) {
    const auto goals = PlayerGoalParser::ParseGoals("playerGoals");
    const auto has = [&](int slot, PlayerGoalType type) {
        return std::ranges::any_of(goals, [&](const auto& row) {
            return row.second->Slot == slot && row.second->Goal->Type == type;
        });
    };
    // The first goals of a new player.
    EXPECT_TRUE(has(1, PlayerGoalType::prestige));
    EXPECT_TRUE(goals.Find("unlockSpecificPlotX1X7_slot2"));
    EXPECT_TRUE(has(2, PlayerGoalType::objectClick));
    EXPECT_TRUE(has(3, PlayerGoalType::plant));

    for (int slot = 1; slot <= 3; ++slot) {
        std::set<PlayerGoalType> always;
        std::multiset<int> introduced;
        int ads = 0;
        for (const auto& [id, row] : goals) {
            EXPECT_NE(row->Goal->Type, PlayerGoalType::none) << id;
            if (const auto* click = dynamic_cast<const ObjectClickGoal*>(row->Goal.get()))
                EXPECT_TRUE(click->MaxTarget == 0 || click->MaxTarget > click->MinTarget) << id;
            if (row->Slot != slot) continue;
            ads += row->Goal->Type == PlayerGoalType::watchAd;
            if (row->IntroLevel > 0) introduced.insert(row->IntroLevel);
            const auto beds = {PlayerGoalType::unlockPlot, PlayerGoalType::unlockSpecificPlot,
                               PlayerGoalType::chooseCrop}; // these depend on the number of beds
            if (row->Weight > 0 && row->IntroLevel == 0 && !std::ranges::count(beds, row->Goal->Type))
                always.insert(row->Goal->Type);
        }
        // The slot's previous goal and goals like those in the other two slots aren't drawn.
        EXPECT_GE(always.size(), 4U) << "slot " << slot;
        EXPECT_LE(ads, 1) << "slot " << slot;
        for (int level : introduced) // at its level, a new goal is almost always drawn
            EXPECT_EQ(introduced.count(level), 1U) << "slot " << slot << ", level " << level;
    }
}

TEST_F(ShippedTablesTest, OneEventFollowsAnotherWithinTheYear) {
    const auto events = EventConfigsFactory().Create();
    std::optional<Kiln::DateTime> lastEnd;
    for (const auto& event : *events) {
        const auto start = event->StartDate;
        const auto tease = start - Kiln::TimeSpan::FromHours(event->TeasingInHours);
        if (lastEnd && lastEnd->Year() == start.Year()) EXPECT_EQ(tease, *lastEnd) << event->ID;
        lastEnd = start + Kiln::TimeSpan::FromHours(event->LengthInHours);
        EXPECT_EQ(lastEnd->Year(), start.Year()) << event->ID;
        EXPECT_TRUE(std::filesystem::exists(Kiln::ApplicationFacts::Current().assetsPath +
                                            "/templates/Places/" + event->Location + ".yaml"))
            << event->ID;
    }
    EXPECT_EQ(events->front()->StartDate.Year(), 2026);
    EXPECT_EQ(lastEnd->Year(), 2040);
}

// Event goals are made while the main farm is shown: other kinds would be complete at once, or out of reach.
// A third harvest would take too long.
TEST_F(ShippedTablesTest, EventGoalsCanBeReachedAndPayInFull) {
    using enum PlayerGoalType;
    const std::set<PlayerGoalType> allowed = {unlockSpecificPlot, upgrade, prestige, currency};
    const PlotDatas home("main"); // has the cards of all crops
    for (const auto& type : EventTypes()) {
        EXPECT_NO_THROW(PlayerGoalParser::ExpectLocationGoals(type));
        const PlotDatas farm(type);
        int joins = 0, mains = 0;
        for (const auto& row : PlayerGoalParser::ParseLocationGoals(type)) {
            EXPECT_NE(row->Reward.Type, RewardType::none) << row->id;
            if (row->Reward.isCropReward())
                EXPECT_TRUE(home.NameToData.Find(row->Reward.PlotName.value_or(""))) << row->id;
            if (row->Goal->Type == prestige) EXPECT_LE(row->Goal->Amount.ToInt(), 2) << row->id;
            const auto* money = dynamic_cast<const CurrencyGoal*>(row->Goal.get());
            EXPECT_FALSE(money && money->Action > CurrencyActionType::Spend) << row->id;
            if (row->Goal->Type == participateInEvent) {
                ++joins;
            } else if (row->Type == LocationGoalType::MAIN) {
                ++mains;
                EXPECT_EQ(row->Goal->Type, completeAllEventGoals) << row->id;
                // For a crop that the event unlocks, only half of the pieces are paid.
                EXPECT_FALSE(std::ranges::count(farm.UnlockedInLocation, row->Reward.PlotName)) << row->id;
            } else {
                EXPECT_TRUE(allowed.contains(row->Goal->Type)) << row->id;
            }
        }
        EXPECT_EQ(joins, 1) << type;
        EXPECT_EQ(mains, 1) << type;
    }
}

TEST_F(ShippedTablesTest, EveryFarmHasItsNineFirstCropsAtRisingPrices) {
    const PlotDatas main("main");
    auto farms = EventTypes();
    farms.insert("main");
    for (const auto& location : farms) {
        const PlotDatas farm(location);
        BigDouble price = -1;
        for (int position = 1; position <= 9; ++position) {
            const auto name = farm.DefaultCropForPosition(position);
            ASSERT_TRUE(farm.isOfPosition(name, position)) << name << " in " << location;
            const auto next = (*farm.NameToData.Find(name))->Economy->IngredientUnlockPrice;
            EXPECT_GT(next, price) << name << " in " << location;
            price = next;
            EXPECT_LE(farm.getPlotNamesForPosition(position).size(), 4U)
                << "Too many crops for place " << position << " in " << location
                << ": the menu to choose one has room for four";
        }
        for (const auto& [name, crop] : farm.NameToData) {
            EXPECT_EQ(name.find('X'), std::string::npos) << name << " can't be named in a goal or a reward";
            EXPECT_TRUE(main.NameToData.Find(name)) << name << " has no card";
        }
        for (const auto& name : farm.UnlockedInLocation)
            EXPECT_TRUE(farm.NameToData.Find(name)) << name << " in " << location;
    }
}

// The tutorial points at the shop's first offer, and tops the coins up to 200.
TEST_F(ShippedTablesTest, TheFirstOfferOfTheShopIsTheFarmerOfTheCarrots) {
    auto offers = UpgradeTables::ReadPlots(PlotDatas("main"), "upgrades", UpgradeTables::Required::Price,
                                           BoosterCurrency::currencyCash);
    std::ranges::copy(
        UpgradeTables::ReadGlobal("main", "cash_upgrades", "player__", BoosterCurrency::currencyCash),
        std::back_inserter(offers));
    const auto first = UpgradeCatalog(offers).levels.front();
    EXPECT_EQ(first->PlotName, "Carrots");
    EXPECT_EQ(first->booster.BoosterType, BoosterType::unlockFarmer);
    EXPECT_LE(first->price, 200);
}

// In any other list, the booster would do nothing, or have no text.
TEST_F(ShippedTablesTest, EveryBoosterWorksWhereItIsListed) {
    using enum BoosterType;
    const std::set<BoosterType> forPlot = {profit, addToStack, cutPrice, unlockFarmer};
    const std::set<BoosterType> forCoins = {profit, cutTime, seedBoost};
    const std::set<BoosterType> forSeeds = {profit, seedBoost};
    const std::set<BoosterType> ofMilestones = {profit, cutTime};
    PlotDatasFactory crops;
    PlotUpgrades plotUpgrades(crops);
    CashUpgradesFactory cash(plotUpgrades);
    SeedUpgradesFactory seeds(crops);
    auto farms = EventTypes();
    farms.insert("main");
    for (const auto& location : farms)
        for (const auto& upgrades : {cash.Create(location)->levels, seeds.Create(location)->levels})
            for (const auto& item : upgrades) {
                const auto& works = !item->isGlobal ? forPlot : item->CostsSeeds() ? forSeeds : forCoins;
                EXPECT_TRUE(works.contains(item->booster.BoosterType)) << item->id << " in " << location;
            }
    for (const auto& [economy, milestones] : Milestones::parse())
        for (const auto& level : milestones.Levels)
            EXPECT_TRUE(ofMilestones.contains(level.Booster.BoosterType))
                << "milestone " << level.Level << " of " << economy;
}

TEST_F(ShippedTablesTest, EachBirdLevelHasARewardAndTheLastIsAChoice) {
    const auto rewards = Column("birdAdRewards", 0);
    EXPECT_EQ(static_cast<int>(rewards.size()), GameSettings().MaxBirdLevel);
    EXPECT_EQ(Reward::parseReward(rewards.back()).Type, RewardType::selectionGachabox);
}

// In the gem shop, a level of the silo would bypass the required player level and the silo's rising price.
TEST_F(ShippedTablesTest, TheGemShopSellsNoLevelOfTheSilo) {
    EXPECT_FALSE(std::ranges::count(Column("gems", 5), "upgradeSiloOneLevel"));
}

TEST_F(ShippedTablesTest, NoLevelOfTheSiloIsMissing) {
    int level = 2; // players get the first level for free
    for (const auto& row : SiloUpgradeItem::ParseSiloUpgradeItems())
        EXPECT_EQ(row.HeroLevel, level++);
}

TEST_F(ShippedTablesTest, EveryMonthBringsACropThatNoShoeboxHolds) {
    const PlotDatas main("main");
    const auto months = Rows("cropRewards");
    EXPECT_EQ(months.size(), 12U);
    for (const auto& month : months)
        for (const auto& name : month) {
            const auto* crop = main.NameToData.Find(name);
            ASSERT_TRUE(crop) << name;
            EXPECT_EQ((*crop)->GachaLocked, &name == &month.back()) << name;
        }
    const auto introduced = Column("cropRewards", 3);
    for (const auto& [name, crop] : main.NameToData)
        EXPECT_TRUE(!crop->GachaLocked || std::ranges::count(introduced, name))
            << name << " has no month in cropRewards.tsv, so no player can get it";
    EXPECT_EQ(Rows("dailyRewards").size(), 24U);
}

// The game reports none of these errors: it uses defaults for dates, lengths and levels that it can't read,
// and gives no gift for an unknown crop.
TEST_F(ShippedTablesTest, EverySeasonalGiftHasACropDatesAndACardLevel) {
    const PlotDatas main("main");
    const std::regex length("(day|week|month)(X[1-9][0-9]*)?");
    for (const auto& row : Rows("gachagifts")) {
        EXPECT_TRUE(main.NameToData.Find(row.at(0))) << row.at(0);
        EXPECT_TRUE(Kiln::DateTime::TryParse(row.at(1), "yyyy-M-d")) << row.at(1);
        EXPECT_TRUE(std::regex_match(row.at(2), length)) << row.at(2);
        EXPECT_TRUE(RXExt::FindEnum<CardLevel>(row.at(4))) << row.at(4);
    }
}

TEST_F(ShippedTablesTest, NoRestartShortensTheWaitForAGift) {
    for (const auto& campaign : GiftBoxCampaignData::parseCampaignData())
        EXPECT_LE(campaign.Cooldown, GameSettings().RudolfTime) << campaign.PlotName;
}

TEST_F(ShippedTablesTest, ResearchCanBeReachedAndNeverMakesThingsFree) {
    const auto nodes = TechTreeNodeConfigParser::ParseNodeConfigs("tech_tree_nodes");
    std::map<TechTreeModifierType, double> sums;
    for (const auto& [id, node] : nodes) {
        sums[node->Modifier.Type] += node->Modifier.Value.ToDouble() * node->MaxUpgrades;
        for (const auto& neighbour : node->ConnectedNodes)
            EXPECT_TRUE(nodes.Find(neighbour)) << neighbour << ", which " << id << " names";
    }
    for (const auto& [type, sum] : sums)
        EXPECT_GT(sum, -1) << Kiln::EnumText(type);

    const auto complete = AllComplete(nodes);
    for (const auto& [id, node] : nodes)
        EXPECT_TRUE(IsOpen(*node, complete)) << id;
}

// A path turns gold when the node at one of its ends is complete, as if the other one were open.
TEST_F(ShippedTablesTest, NoGoldPathOfResearchEndsAtALock) {
    const auto nodes = TechTreeNodeConfigParser::ParseNodeConfigs("tech_tree_nodes");
    Kiln::Engine engine(Kiln::ApplicationFacts::Current().assetsPath);
    const auto paths = engine.templates.Get("Menus/TechTreeScreen").GetAllInChildren<TechTreePathContainer>();
    EXPECT_FALSE(paths.empty());
    for (const auto* path : paths)
        for (const auto& id : path->nodeIds) {
            ASSERT_TRUE(nodes.Find(id)) << id;
            const auto& node = **nodes.Find(id);
            const auto complete = AllComplete(nodes, node.ConnectedNodes);
            for (const auto& other : path->nodeIds)
                EXPECT_TRUE(IsOpen(node, complete) || !complete.contains(other)) << other << " to " << id;
        }
}

// Settings.json is optional. The game uses the defaults for what it can't read there.
TEST_F(ShippedTablesTest, AllSettingsExistAndHaveUsableValues) {
    const std::string file = Kiln::ApplicationFacts::Current().assetsPath + "/Settings.json";
    const auto isRejected = [](const std::string& name, const Kiln::Json& value) {
        const Kiln::LogSink log;
        GameSettings::JSONToSettings(Kiln::Json::Object({{name, value}}), {});
        return !log.Entries().empty();
    };
    const auto settings = std::filesystem::exists(file)
                              ? Kiln::Json::ParseSave(MessageSigner::Content(Kiln::ReadFile(file)))
                              : Kiln::Json::Object({});
    for (const auto& [name, value] : settings.Members()) {
        EXPECT_TRUE(isRejected(name, {})) << name << " isn't a setting"; // a setting rejects null
        EXPECT_FALSE(isRejected(name, value)) << name << " has a value that can't be used";
    }

    const auto all = GameSettings::JSONToSettings(settings, {});
    const auto widths = {all.PuzzleWidthUnlock, all.PuzzleWidthBronze, all.PuzzleWidthSilver,
                         all.PuzzleWidthGold, all.PuzzleWidthPlatinum};
    EXPECT_TRUE(std::ranges::is_sorted(widths))
        << "A card keeps its pieces at the next level, so its PuzzleWidth must not be smaller";

    // Without a name, a setting offers nothing.
    const std::pair<const char*, std::string> offered[] = {
        {"BundleOfferedAfterSun", all.BundleOfferedAfterSun},
        {"BundleOfferedPlotSeven", all.BundleOfferedPlotSeven},
        {"BundleOfferedPlotNine", all.BundleOfferedPlotNine}};
    for (const auto& [name, bundle] : offered)
        EXPECT_TRUE(bundle.empty() || std::ranges::count(Column("offers", 0), bundle))
            << name << " is " << bundle << ", which offers.tsv doesn't have";
    const auto products = IAPCatalog::parseIAPs();
    const auto& early = all.EarlyOfferBundleId;
    EXPECT_TRUE(early.empty() || products.Find(early))
        << "EarlyOfferBundleId is " << early << ", which iap.tsv doesn't have";
    auto farms = all.EventLocationSettings;
    farms["other events"] = all.DefaultEventLocationSettings;
    farms["the main farm"] = all.MainLocationSettings; // sells the goals of an event that is over
    for (const auto& [name, farm] : farms)
        for (const auto& product : {farm.EventFailedIAP, farm.FastForwardIAP})
            EXPECT_TRUE(products.Find(product))
                << "The settings of " << name << " name " << product << ", which iap.tsv doesn't have";
}

// The store has one price for each id, and a payment is delivered as the first product with its id.
TEST_F(ShippedTablesTest, EachProductHasItsOwnIdInTheStore) {
    std::map<std::string, std::string> products;
    for (const auto& row : Rows("iap")) {
        const auto [other, isNew] = products.emplace(row.at(1), row.at(0));
        EXPECT_TRUE(isNew) << row.at(0) << " and " << other->second << " have the same StoreId in iap.tsv";
    }
}

// A phone whose language the code doesn't know shows English, or writes numbers as in English.
TEST_F(ShippedTablesTest, PhonesKnowEveryLanguageOfTheGame) {
    const auto header = TSVParser::parser().parseResource("texts").front();
    for (const auto& language : header | std::views::drop(1)) {
        if (language == "Description") continue;
        const auto code = LanguageConsts::IsoLanguageCodeFor(language);
        ASSERT_EQ(code == "en", language == "English") << "LanguageConsts.cpp doesn't have " << language;
        setenv("LC_ALL", code.substr(0, code.find('-')).c_str(), 1);
        SetUpGame(Kiln::ApplicationFacts::Current().dataPath);
        unsetenv("LC_ALL");
        EXPECT_TRUE(language.starts_with(Kiln::ApplicationFacts::Current().systemLanguage))
            << "LanguageOf in ApplicationFacts.cpp doesn't have " << language << " with the code " << code;
    }
}

} // namespace Quorvel::Tillwick
