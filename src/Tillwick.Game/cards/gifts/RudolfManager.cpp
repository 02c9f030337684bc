/*
 * Decides when the seasonal gift is due, asks for its popup and hands out the piece. The state
 * between gifts is the player's RudolfTimer, the seconds left to wait: Initialize limits it and
 * counts it down, NextPieceAvailable is true once it reaches 0, and CheckForNewPiece starts it
 * again. The current campaign is looked up anew each time, so its start or end takes effect
 * without further steps.
 */
#include "Tillwick.Game/cards/gifts/RudolfManager.h"

#include "Kiln/base/Log.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/TimeInWords.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<RudolfManager> listed;

void RudolfManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RudolfManager>(info)
        .Member("NextPieceAvailable", &RudolfManager::NextPieceAvailable)
        .Member("GachaGiftTopicText", &RudolfManager::GachaGiftTopicText)
        .Member("TimeUntilNextGift", &RudolfManager::TimeUntilNextGift);
}

RudolfManager::RudolfManager(GameService& game, const GachaService& gacha,
                             const SessionStartService& sessions, PopupHost& popups,
                             const ILocalizationService& texts)
    : CampaignData(GiftBoxCampaignData::parseCampaignData()),
      NextPieceAvailable(
          game.Player.RudolfTimer.Map([](float seconds) { return seconds <= 0; }).ToProperty()),
      _game(game), _gacha(gacha), _sessions(sessions), _popups(popups), _texts(texts) {}

void RudolfManager::Initialize() {
    auto& timer = _game.Player.RudolfTimer;
    // A timer saved under a campaign with a longer cooldown would delay the first gift of this
    // one. With 172800 seconds left and a cooldown of 86400, it is cut to 86400.
    ClampTimerVsCurrentCampaign();
    // The wait advances only while the main farm is shown.
    if (_game.IsMainLocation())
        _game.Farm->Add(
            Kiln::Interval(1).Subscribe([&timer](std::int64_t) { Countdown::Advance(timer, 1); }));
    _game.Farm->Add(_sessions.CanGiveGachaGift.Subscribe([this](bool) {
        // Asking doesn't start the cooldown. That happens in CheckForNewPiece, when the popup
        // opens, so a gift whose popup never opened is still due.
        if (IsGiftDue())
            _gift = _popups.Ask({.Name = "SeasonalGift", .Urgency = PopupUrgency::Greeting, .Open = [this] {
                                     CheckForNewPiece();
                                 }});
    }));
}

const GiftBoxCampaignData* RudolfManager::GetCurrentCampaign() const {
    const auto now = _game.timeService.NowUTC();
    const auto found = std::ranges::find_if(CampaignData, [now](const GiftBoxCampaignData& campaign) {
        // Both ends belong to the campaign. If periods overlap, the first row of the table wins.
        return campaign.CampaignStart <= now && now <= campaign.CampaignEnd;
    });
    return found == CampaignData.end() ? nullptr : &*found;
}

void RudolfManager::ClampTimerVsCurrentCampaign() {
    auto& timer = _game.Player.RudolfTimer;
    const auto* campaign = GetCurrentCampaign();
    if (campaign && timer.Value() > campaign->Cooldown) timer.Set(campaign->Cooldown);
}

// If the card's level is too high, no gift is due until another campaign.
bool RudolfManager::IsGiftDue() const {
    constexpr int plotsNeeded = 9;
    const auto* campaign = GetCurrentCampaign();
    if (!campaign || !NextPieceAvailable.Value() || _game.Player.MostPlotsUnlocked.Value() < plotsNeeded)
        return false;
    const auto* card = GetCardDataForPlot(campaign->PlotName);
    // Levels compare in the order of CardLevel. If Silver is the highest to give, a card that
    // collects Silver pieces still gets gifts, and one at Gold doesn't.
    return !card || card->CardLevels.Value() <= campaign->HighestCardLevelToGive;
}

void RudolfManager::CheckForNewPiece() {
    if (!IsGiftDue()) return; // may have changed while the popup waited
    const auto& campaign = *GetCurrentCampaign();
    // From here on IsGiftDue is false, so a second call can't give another piece within the
    // cooldown.
    _game.Player.RudolfTimer.Set(campaign.Cooldown);
    const auto* card = GetCardDataForPlot(campaign.PlotName);
    if (!card) return;
    // Cleared first, so that a text that fails to load leaves an empty title instead of the
    // previous one. The piece is given either way.
    _giftTitle.Set("");
    Kiln::RunSafely("the gift's title", [&] { _giftTitle.Set(_texts.Text(campaign.LocalizationKey)); });
    GiveNextPiece(*card);
}

const CardData* RudolfManager::GetCardDataForPlot(const std::string& crop) const {
    return CardData::Find(_game.Player.CardDatas, crop);
}

void RudolfManager::GiveNextPiece(const CardData& card) const {
    // Finds the lowest place without a piece: with 0, 1 and 3 collected, it is 2. If all 9 places
    // of a picture are taken, the search ends at 9, and position 0 is given as a duplicate.
    int position = 0;
    while (card.UnlockedPieces.Contains(position))
        ++position;
    if (position >= _gacha.cardGridMaxAmount(card.CardLevels.Value())) position = 0;
    // Taken before publishing, since it has to hold the card's state without the new piece. This
    // method doesn't change the card itself.
    auto piece = UnlockPiece::For(card, position);
    piece.FromSeasonalGift = true;
    _gacha.UnlockedPieces.Publish(piece);
}

Kiln::Stream<std::string> RudolfManager::TimeUntilNextGift() const {
    return _game.Player.RudolfTimer.Map([this](float seconds) -> std::string {
        const auto* campaign = GetCurrentCampaign();
        const auto next = _game.timeService.NowUTC() + Kiln::TimeSpan::FromSeconds(seconds);
        // No time is promised that the campaign won't reach: with 3600 seconds to wait and half an
        // hour left, the text is empty.
        if (!campaign || next > campaign->CampaignEnd) return "";
        return _texts.Text("Gift.Next", {TimeInWords(_texts, static_cast<std::int64_t>(seconds))});
    });
}

} // namespace Quorvel::Tillwick
