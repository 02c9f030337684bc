#include "Tillwick.Game/save/GameFeatures.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

namespace {

// In the order of the save.
const std::vector<SaveKey<GameFeatures>>& Keys() {
    using namespace SaveKeys;
    using F = GameFeatures;
    static const std::vector<SaveKey<GameFeatures>> keys = {
        Bool("Gems", &F::Gems),
        Bool("Seeds", &F::Seeds),
        Bool("EarningsPerSecond", &F::EarningsPerSecond),
        Bool("PlotDiscState", &F::PlotDiscState),
        Bool("Planting", &F::Planting),
        Bool("FarmShop", &F::FarmShop),
        Bool("MoreGames", &F::MoreGames),
        Bool("Cloud", &F::Cloud),
        Bool("Sun", &F::Sun),
        Bool("Chickadee", &F::Chickadee),
        Bool("Market", &F::Market),
        Bool("Gifting", &F::Gifting),
        Bool("DailyGoals", &F::DailyGoals),
        Bool("DailyLoginRewards", &F::DailyLoginRewards),
        Bool("ShoeBoxes", &F::ShoeBoxes),
        Bool("Silo", &F::Silo),
        Bool("Workshop", &F::Workshop),
        Bool("EventFarms", &F::EventFarms),
        Bool("XpHarvest", &F::XpHarvest),
    };
    return keys;
}

const Kiln::Listed<GameFeatures> listed;

} // namespace

void GameFeatures::Describe(Kiln::ClassInfo& info) {
    using F = GameFeatures;
    Kiln::Class<F>(info)
        .Member("Chickadee", &F::Chickadee)
        .Member("Cloud", &F::Cloud)
        .Member("DailyGoals", &F::DailyGoals)
        .Member("DailyLoginRewards", &F::DailyLoginRewards)
        .Member("EarningsPerSecond", &F::EarningsPerSecond)
        .Member("FarmShop", &F::FarmShop)
        .Member("Gems", &F::Gems)
        .Member("Gifting", &F::Gifting)
        .Member("Market", &F::Market)
        .Member("MoreGames", &F::MoreGames)
        .Member("Planting", &F::Planting)
        .Member("PlotDiscState", &F::PlotDiscState)
        .Member("EventFarms", &F::EventFarms)
        .Member("Seeds", &F::Seeds)
        .Member("ShoeBoxes", &F::ShoeBoxes)
        .Member("Silo", &F::Silo)
        .Member("Sun", &F::Sun)
        .Member("Workshop", &F::Workshop)
        .Member("XpHarvest", &F::XpHarvest);
}

Kiln::JSONObject GameFeatures::ToJson() const {
    Kiln::JSONObject json(Kiln::JSONObject::Type::OBJECT);
    WriteKeys(Keys(), json, *this);
    return json;
}

std::shared_ptr<GameFeatures> GameFeatures::FromJson(const Kiln::JSONObject& json) {
    auto features = std::make_shared<GameFeatures>();
    ReadKeys(Keys(), json, *features);
    return features;
}

} // namespace Quorvel::Tillwick
