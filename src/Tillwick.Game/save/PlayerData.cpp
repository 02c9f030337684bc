/*
 * Builds the player's record in memory and repairs its start times and timers when a save moves to
 * UTC. The constructor creates the main farm first and turns many fields into handles to that
 * farm's own, so a write through either side reaches the same value. CloudSaveOffsetAdjuster and
 * ClampTimersWithUTCSwitch then change a loaded record in place; PlayerDataFactory runs them in
 * that order before it marks the record as being in UTC. Describe lists fields by name for the
 * Kiln library.
 */
#include "Tillwick.Game/save/PlayerData.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/engagement/survey/SurveyHistory.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/PlotState.h"
#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/progression/career/PlayerXpLevel.h"
#include "Tillwick.Game/progression/goals/PlayerGoalState.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// Nothing here uses this object again: it matters for its construction, which runs during static
// initialisation and in no fixed order against static objects of other source files.
static const Kiln::Listed<PlayerData> listed;

// The compiler checks the member pointers but not that each text matches its field. These names
// aren't always the save's keys: BirdTimestamp is saved as BirdTimer, and DailyDoublesStacked as
// DDStacked. Plain fields such as TapsInSession and collections such as FarmState aren't listed,
// and a new Property has to be added by hand.
void PlayerData::Describe(Kiln::ClassInfo& info) {
    using P = PlayerData;
    Kiln::Class<P>(info)
        .Member("LastSaved", &P::LastSaved)
        .Member("LastSessionStart", &P::LastSessionStart)
        .Member("SumOfPreviousSessionTimes", &P::SumOfPreviousSessionTimes)
        .Member("DaysRetained", &P::DaysRetained)
        .Member("SessionNumber", &P::SessionNumber)
        .Member("SoundsOn", &P::SoundsOn)
        .Member("MusicOn", &P::MusicOn)
        .Member("PurchasesMade", &P::PurchasesMade)
        .Member("ReviewState", &P::ReviewState)
        .Member("HasReviewed", &P::HasReviewed)
        .Member("NotificationDecision", &P::NotificationDecision)
        .Member("FBId", &P::FBId)
        .Member("CloudSyncConflict", &P::CloudSyncConflict)
        .Member("LocationLastSaved", &P::LocationLastSaved)
        .Member("Money", &P::Money)
        .Member("PrestigePoints", &P::PrestigePoints)
        .Member("CumulativePrestigePoints", &P::CumulativePrestigePoints)
        .Member("GenerationLifeTimeEarnings", &P::GenerationLifeTimeEarnings)
        .Member("HarvestsDone", &P::HarvestsDone)
        .Member("PlayerGoalStep", &P::PlayerGoalStep)
        .Member("RainTimer", &P::RainTimer)
        .Member("FixHarvestTimer", &P::FixHarvestTimer)
        .Member("DailyDoublesStacked", &P::DailyDoublesStacked)
        .Member("DailyDoubleLifetimeProfitTarget", &P::DailyDoubleLifetimeProfitTarget)
        .Member("PendingTimeSkipReminder", &P::PendingTimeSkipReminder)
        .Member("Gems", &P::Gems)
        .Member("ResearchTokens", &P::ResearchTokens)
        .Member("CumulativeGems", &P::CumulativeGems)
        .Member("LifetimeEarnings", &P::LifetimeEarnings)
        .Member("LifetimeResearchTokens", &P::LifetimeResearchTokens)
        .Member("CoinGachaPrice", &P::CoinGachaPrice)
        .Member("Level", &P::Level)
        .Member("Experience", &P::Experience)
        .Member("PlayerGoalsCompleted", &P::PlayerGoalsCompleted)
        .Member("MegaPlayerGoalStep", &P::MegaPlayerGoalStep)
        .Member("PlayerGoalMenuState", &P::PlayerGoalMenuState)
        .Member("TutorialDifficulty", &P::TutorialDifficulty)
        .Member("TechTreeFTUESeen", &P::TechTreeFTUESeen)
        .Member("HarvestRequirement", &P::HarvestRequirement)
        .Member("MostPlotsUnlocked", &P::MostPlotsUnlocked)
        .Member("PurchasedSiloLevel", &P::PurchasedSiloLevel)
        .Member("AccumulatedTimeInSilo", &P::AccumulatedTimeInSilo)
        .Member("SunTimer", &P::SunTimer)
        .Member("RainbowTimer", &P::RainbowTimer)
        .Member("RudolfTimer", &P::RudolfTimer)
        .Member("OfferTimer", &P::OfferTimer)
        .Member("PayDayTimer", &P::PayDayTimer)
        .Member("AddToCloudMultiplier", &P::AddToCloudMultiplier)
        .Member("AddToSunMultiplier", &P::AddToSunMultiplier)
        .Member("gemBonusMultiplier", &P::gemBonusMultiplier)
        .Member("DurableCloudBonusMultiplier", &P::DurableCloudBonusMultiplier)
        .Member("DurableMarketSeedMultiplier", &P::DurableMarketSeedMultiplier)
        .Member("DurableOfflineCoinMultiplier", &P::DurableOfflineCoinMultiplier)
        .Member("DurableOnlineProfitsMultiplier", &P::DurableOnlineProfitsMultiplier)
        .Member("DurableProductionTimeMultiplier", &P::DurableProductionTimeMultiplier)
        .Member("DurableProfitPerSeedMultiplier", &P::DurableProfitPerSeedMultiplier)
        .Member("DurableSunBonusMultiplier", &P::DurableSunBonusMultiplier)
        .Member("DurableAddToGachaSelection", &P::DurableAddToGachaSelection)
        .Member("DurableFreeDailyShoeboxes", &P::DurableFreeDailyShoeboxes)
        .Member("UnopenedNormalGachaBoxes", &P::UnopenedNormalGachaBoxes)
        .Member("LifetimeShoeboxes", &P::LifetimeShoeboxes)
        .Member("LastFreeDailyShoeboxTime", &P::LastFreeDailyShoeboxTime)
        .Member("EventFTUESeen", &P::EventFTUESeen)
        .Member("LTEDigits", &P::LTEDigits)
        .Member("CurrentOfferBundleID", &P::CurrentOfferBundleID)
        .Member("CurrentOfferOrigin", &P::CurrentOfferOrigin)
        .Member("CurrentOfferSeen", &P::CurrentOfferSeen)
        .Member("HasSeenEarlyBundleOffer", &P::HasSeenEarlyBundleOffer)
        .Member("IsReviewDue", &P::IsReviewDue)
        .Member("HasAnsweredMessages", &P::HasAnsweredMessages)
        .Member("GemSubscriptionEndTime", &P::GemSubscriptionEndTime)
        .Member("GemSubscriptionLastClaimTime", &P::GemSubscriptionLastClaimTime)
        .Member("CropOfferPurchasedMonthKey", &P::CropOfferPurchasedMonthKey)
        .Member("DailyLoginStep", &P::DailyLoginStep)
        .Member("DailyClaimedTimeStamp", &P::DailyClaimedTimeStamp)
        .Member("LastSeenGameVersion", &P::LastSeenGameVersion)
        .Member("TapsInLifetime", &P::TapsInLifetime)
        .Member("BirdLevel", &P::BirdLevel)
        .Member("BirdTimestamp", &P::BirdTimestamp)
        .Member("BirdFTUESeen", &P::BirdFTUESeen)
        .Member("EnableHaptics", &P::EnableHaptics)
        .Member("GiftingNotificationSeen", &P::GiftingNotificationSeen)
        .Member("LifeTimeGiftsOpened", &P::LifeTimeGiftsOpened)
        .Member("LifeTimeGiftsSent", &P::LifeTimeGiftsSent);
}

// Members are initialised in the order of their declarations in the header, whatever the order
// here, so MainFarm has to stay declared before the handles that are taken from it. AdsWatched
// belongs to the base class and is therefore ready when the farm receives it.
PlayerData::PlayerData(std::int64_t nowTicks)
    : BaseData(nowTicks), MainFarm(std::make_shared<EventState>(EventConfig::MAIN_CONFIG(), AdsWatched)),
      LocationLastSaved(MainFarm->LastSaved), Money(MainFarm->Money),
      PrestigePoints(MainFarm->PrestigePoints), CumulativePrestigePoints(MainFarm->CumulativePrestigePoints),
      GenerationLifeTimeEarnings(MainFarm->GenerationLifeTimeEarnings), FarmState(MainFarm->FarmState),
      CurrentPlotNames(MainFarm->CurrentPlotNames), CashUpgradeItems(MainFarm->CashUpgradeItems),
      SeedUpgradeItems(MainFarm->SeedUpgradeItems), HarvestsDone(MainFarm->HarvestsDone),
      PlayerGoalStep(MainFarm->PlayerGoalStep), RainTimer(MainFarm->RainTimer),
      FixHarvestTimer(MainFarm->FixHarvestTimer), DailyDoublesStacked(MainFarm->DailyDoublesStacked),
      DailyDoubleLifetimeProfitTarget(MainFarm->DailyDoubleLifetimeProfitTarget),
      PendingTimeSkipReminder(MainFarm->PendingTimeSkipReminder), LastHarvestTime(nowTicks) {
    // Goes through the handle, so the main farm's own step changes too.
    PlayerGoalStep.Set(TutorialStepRules::NotStartedStep);
    // The map shares the object that MainFarm points to, so a loop over EventStates also reaches
    // the main farm.
    EventStates.Set(MainFarm->ID(), MainFarm);
}

PlayerData::~PlayerData() = default;

// Finds the first row whose level is above the experience; its index is the number of rows before
// it. That is the right count only while the table is sorted by rising level. With rows at 0, 10
// and 25, an experience of 10 gives 2, since an equal row counts as reached. An empty table gives
// 0, and experience beyond the last row gives the table's size.
std::int32_t PlayerData::GetXpLevel(const PlayerData& player, const std::vector<PlayerXpLevel>& levels) {
    const auto next = std::ranges::find_if(levels, [&](const PlayerXpLevel& row) {
        return static_cast<float>(row.level) > player.Experience.Value();
    });
    return static_cast<std::int32_t>(next - levels.begin());
}

// Plots of other farms keep their start times, as FarmState belongs to the main farm. A negative
// shift moves a start later: 1000 becomes 700 with a shift of 300, and 1300 with -300.
void PlayerData::CloudSaveOffsetAdjuster(std::int64_t shiftTicks, PlayerData& player) {
    for (const auto& [_, plot] : player.FarmState) {
        const auto started = plot->FarmingStarted.Value();
        // A start below 1 tick means that no round is running. The second test leaves out a start
        // that the shift would bring to 0 or below, which would look the same: a start of 1000
        // with a shift of 1000 stays 1000.
        if (started.Ticks() < 1 || started.Ticks() <= shiftTicks) continue;
        // Only a negative shift can push a start past the largest DateTime.
        const auto ticks = std::min(started.Ticks() - shiftTicks, Kiln::DateTime::maxTicks);
        plot->FarmingStarted.Set(Kiln::DateTime(ticks, started.Kind()));
    }
}

// SunTimer is left out because it isn't saved. The settings have to be 0 or more, since std::clamp
// needs a lower bound no greater than the upper one. With a RainbowDuration of 60, a timer of 75
// becomes 60 and one of -5 becomes 0.
void PlayerData::ClampTimersWithUTCSwitch(PlayerData& player, const GameSettings& settings) {
    const auto clamp = [](Kiln::Property<float>& timer, float most) {
        timer.Set(std::clamp(timer.Value(), 0.0F, most));
    };
    clamp(player.RainTimer, settings.MaxRainDuration);
    clamp(player.OfferTimer, settings.OfferMaxDuration);
    clamp(player.RainbowTimer, settings.RainbowDuration);
    // One day in seconds, the only limit here that doesn't come from the settings.
    clamp(player.FixHarvestTimer, 86400);
    // -1 marks a timer that has never run; clamping would turn it into 0 and lose the mark.
    if (player.PayDayTimer.Value() != -1) clamp(player.PayDayTimer, settings.PayDayTime);
    clamp(player.RudolfTimer, settings.RudolfTime);
    for (const auto& [_, goal] : player.PlayerGoalStates)
        clamp(goal->CooldownTimer, settings.GoalCooldown);
}

} // namespace Quorvel::Tillwick
