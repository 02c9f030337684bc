/*
 * Turns each reward published by the calendar into a banner. Initialize subscribes to
 * DailyClaimed, VisualizeReward makes the banner with the reward's picture, and TextOf chooses the
 * words by reward type. Claimed days and bought crops come through the same stream.
 */
#include "Tillwick.Game/progression/calendar/CalendarNews.h"

#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotData.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"

namespace Quorvel::Tillwick {

// The farm holds the subscription, so the banners do not depend on a calendar screen being open.
void CalendarNews::Initialize() {
    _game.Farm->Add(_calendar.DailyClaimed.Subscribe(
        [this](const DailyRewardNotificationData& claimed) { VisualizeReward(claimed); }));
}

void CalendarNews::VisualizeReward(const DailyRewardNotificationData& claimed) const {
    _game.UI->Notifications->MakeNotificationBannerObject(TextOf(claimed), {claimed.ImgPrefab});
}

std::string CalendarNews::TextOf(const DailyRewardNotificationData& claimed) const {
    const auto& given = claimed.RewardGiven;
    const int amount = given.Reward.IntAmount();
    // A function and not a value, because Before and After are optional and value() throws when
    // they are empty. A bought crop arrives without them, so only the coin and seed cases may call
    // it. With 200 before and 500 after, the text shows a gain of 300.
    const auto gain = [&given] { return PlayerNumbers::Amount(given.After.value() - given.Before.value()); };
    switch (given.Reward.Type) {
    case RewardType::addToGems:
        return _texts.Text("dailylogin.Reward.addToGems", {amount});
    case RewardType::addToExp:
        return _texts.Text("dailylogin.Reward.addToExp", {amount});
    case RewardType::addToShoeboxes: // only the main farm's shop opens them
        return _texts.Text(_game.IsMainLocation() ? "dailylogin.Reward.addToShoeboxes"
                                                  : "dailylogin.Reward.addToShoeboxes.Away",
                           {amount});
    // Both types share one text, with the amount as its number.
    case RewardType::addToHours:
    case RewardType::addToTime:
        return _texts.Text("dailylogin.Reward.addToHours", {amount});
    case RewardType::multiplyCoins:
        return _texts.Text("dailylogin.Reward.multiplyCoins", {gain()});
    case RewardType::multiplySeeds:
        return _texts.Text("dailylogin.Reward.multiplySeeds", {gain()});
    case RewardType::multiplyGlobal:
        return _texts.Text("CODE.Booster.Global.Profit.Text", {amount});
    case RewardType::randomGachaPieces:
    case RewardType::uniqueGachaPieces: {
        const auto crop = _texts.Text(PlotData::NameKey(given.PlotName));
        // A new crop is announced by name alone, while a known one also gets the number of pieces.
        return claimed.NewCrop ? _texts.Text("dailylogin.Reward.addToCrop.New", {crop})
                               : _texts.Text("dailylogin.Reward.addToCrop", {amount, crop});
    }
    default:
        // A reward type without a case here gives an empty text, so a new type for the calendar
        // needs its own case.
        return "";
    }
}

} // namespace Quorvel::Tillwick
