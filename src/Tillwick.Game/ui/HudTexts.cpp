/*
 * Connects the HUD's counters to the game's streams: one set of subscriptions decides when a
 * counter is visible, another writes its text. Money, seeds and the season come from the current
 * location, gems and experience from the player. Init must have run before OnStart, which makes
 * all the subscriptions and hands them to the component.
 */
#include "Tillwick.Game/ui/HudTexts.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/numbers/BigString.h"
#include "Tillwick.Core/numbers/RollingValues.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/HudGate.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HudTexts> listed;

// Some registered names differ from what the code calls the counter: m_playerPrestigeText is the
// seeds text, which shows PrestigePoints.
void HudTexts::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HudTexts>(info)
        .Field("m_playerMoneyText", &HudTexts::_money)
        .Field("m_earningsPerSecondText", &HudTexts::_earningsPerSecond)
        .Field("m_playerGemText", &HudTexts::_gems)
        .Field("m_playerPrestigeText", &HudTexts::_seeds)
        .Field("m_harvestSeasonText", &HudTexts::_season)
        .Field("PlayerXP_CurrentLevel", &HudTexts::_level)
        .Field("PlayerXPSlider", &HudTexts::_levelProgress);
}

void HudTexts::Init(GameService& game, ILocalizationService& texts) {
    _game = &game;
    _texts = &texts;
}

void HudTexts::OnStart() {
    const auto& player = _game->Player;
    const auto& location = _game->CurrentLocation;
    const auto& features = *player.Features;
    // A sum of 200 with a modifier of 1.5 shows as 300, and a change of either one updates it.
    const auto earnings = Kiln::CombineLatest(_game->TotalEarningsPerSecond, _game->OnlineIncomeModifier,
                                              [](BigDouble sum, float factor) { return sum * factor; });
    const auto isAboveZero = [](const auto& value) { return value > 0; };
    ShowWith(_money, Kiln::Just(true));
    ShowWith(_earningsPerSecond, RXExt::And(features.EarningsPerSecond, earnings.Map(isAboveZero)));
    ShowWith(_gems, features.Gems);
    ShowWith(_seeds, features.Seeds);
    ShowWith(_season, location.HarvestsDone.Map(isAboveZero));
    // The slider's own object is switched here, while the texts go through ShowWith, which
    // switches their parent.
    Show(_levelProgress->Object(), RXExt::Or(features.XpHarvest, player.Experience.Map(isAboveZero)));

    const auto follow = [this](const Kiln::Ref<Kiln::Text>& text, const Kiln::Stream<BigDouble>& amount,
                               int digits, const char* unit = "") {
        // Distinct compares the finished strings, so a rolling amount whose rounded text stays the
        // same doesn't set the text again.
        Add(amount.Map([=](BigDouble value) { return BigString::ToString(value, digits) + unit; })
                .Distinct()
                .Subscribe([text](const std::string& shown) { text->SetText(shown); }));
    };
    const auto rolling = RXExt::ToRollingObservable(location.Money, 0.7F, 0.15F); // as long as coins fly
    follow(_money, rolling.Map([](BigDouble value) { return value.Floor(3); }), 3);
    follow(_gems, player.Gems, 2);
    follow(_seeds, location.PrestigePoints, 2);
    follow(_earningsPerSecond, earnings, 3, "/s");

    // Shows the season under way, not the number finished: after one harvest it is 2. That is also
    // the lowest number a player sees, since the counter is hidden at zero harvests.
    Add(location.HarvestsDone.Subscribe([this](int harvests) {
        _season->SetText(_texts->Text("CODE.Harvest.NewHarvest.Text", {harvests + 1}));
    }));
    Add(_game->PlayerXp.PlayerLevel.Subscribe([this](int level) { _level->SetText(std::to_string(level)); }));
    Add(_game->PlayerXp.LevelProgress.Subscribe(
        [this](float share) { _levelProgress->SetWithoutNotice(share); }));
}

// The text must have a parent, which is switched as a whole so that whatever else lies in the
// counter goes with it.
void HudTexts::ShowWith(const Kiln::Ref<Kiln::Text>& text, const Kiln::Stream<bool>& matters) {
    Show(*text->Object().Parent(), matters);
}

void HudTexts::Show(Kiln::SceneObject& counter, const Kiln::Stream<bool>& matters) {
    const auto& ui = *_game->UI;
    Add(RXExt::SubscribeToActive(HudGate::Through(RXExt::And(matters, ui.UIToggled), ui.HudHiddenByMenu()),
                                 counter));
}

} // namespace Quorvel::Tillwick
