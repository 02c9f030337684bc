/*
 * Connects one plot with the panel that sells its stacks. SetupPanel has to come first, because
 * OnStart reads the plot and subscribes the labels, the slider and the button to its streams. A
 * purchase starts at the held button: its events reach ButtonHeld, which raises the pitch and
 * calls AddToStack, and that hands the plot to Purchases. A new number of stacks comes back
 * through the streams, which refresh the texts and set off the particles and the celebration.
 */
#include "Tillwick.Game/farm/planting/UpgradeManager.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Core/touch/HeldButtons.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UpgradeManager> listed;

void UpgradeManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UpgradeManager>(info)
        .Field("CropPicture", &UpgradeManager::_cropPicture)
        .Field("m_milestoneSlider", &UpgradeManager::_milestoneSlider)
        .Field("m_addStackButton", &UpgradeManager::_addStackButton)
        .Field("CanBuyPicture", &UpgradeManager::_canBuyPicture)
        .Field("NotYetPicture", &UpgradeManager::_notYetPicture)
        .Field("m_addToStackPrice", &UpgradeManager::_addToStackPrice)
        .Field("m_growingAmountText", &UpgradeManager::_growingAmountText)
        .Field("m_amountToPlant", &UpgradeManager::_amountToPlant)
        .Field("Gain", &UpgradeManager::_gain)
        .Field("MilestoneText", &UpgradeManager::_milestoneText)
        .Field("Bonus", &UpgradeManager::_bonus)
        .Field("ReachedBonus", &UpgradeManager::_reachedBonus)
        .Field("Celebration", &UpgradeManager::_celebration)
        .Field("AddToProductionParticles", &UpgradeManager::_addToProductionParticles)
        .Field("m_Audio", &UpgradeManager::_audio)
        .Field("m_pitchIncrement", &UpgradeManager::_pitchIncrement)
        .Field("m_maxPitchIncrements", &UpgradeManager::_maxPitchIncrements)
        .Field("m_startingPitch", &UpgradeManager::_startingPitch)
        .Field("BuyingCurve", &UpgradeManager::_buyingCurve);
}

// The text for the factor by which milestones raise the income, through profit or shorter rounds.
static std::string BonusText(float factor) { return PlayerNumbers::Factor(std::round(factor * 10) / 10); }

// Returns the factor for all milestones between two numbers of stacks.
static float BonusBetween(const Milestones& milestones, float before, float now) {
    // Time counts the other way round, as shorter rounds earn more: if the profit factor goes from
    // 2 to 4 and the time factor from 1 to 0.5, the result is 2 * 2 = 4.
    return milestones.CurrentMilestoneProfitMultiplier(now) /
           milestones.CurrentMilestoneProfitMultiplier(before) *
           milestones.CurrentMilestoneTimeMultiplier(before) / milestones.CurrentMilestoneTimeMultiplier(now);
}

// Hides the panel while its plot is locked. Not in OnStart, which isn't called for a hidden panel.
void UpgradeManager::SetupPanel(PlotManager& plot) {
    _plot = plot;
    Object().Add(RXExt::SubscribeToActive(RXExt::Not(plot.State->Locked), *Object().Parent()));
}

void UpgradeManager::OnStart() {
    const auto& plot = *_plot;
    const auto& state = *plot.State;
    _cropPicture->SetPicture({plot.Data->Name});
    _addToProductionParticles->Picture = {plot.Data->Name};
    _pitch = _startingPitch;
    Add(plot.StackPrice.Subscribe(
        [this](BigDouble price) { _addToStackPrice->SetText(PlayerNumbers::Amount(price)); }));
    Add(state.ProductionAmount.Subscribe(
        [this](float amount) { _growingAmountText->SetText(Kiln::NumberText(amount)); }));
    // The first value only reports the stacks already there, so it gets no burst.
    Add(state.ProductionAmount.Skip(1).Subscribe([this](float) {
        if (IsActive()) _addToProductionParticles->Burst(1);
    }));
    Add(plot.AmountToPlant.Subscribe(
        [this](float amount) { _amountToPlant->SetText("+" + Kiln::NumberText(amount)); }));
    Add(Kiln::CombineLatest(plot.CycleProfit, plot.AmountToPlant, state.ProductionAmount,
                            [economy = plot.Data->Economy](BigDouble profit, float more, float stacks) {
                                const float all = stacks + more;
                                // Income grows with the stacks and with the milestones passed on
                                // the way. From 20 stacks, 5 more that reach a milestone of factor
                                // 2 give 25 / 20 * 2 = 2.5, so a profit of 100 shows a gain of
                                // 150.
                                const float factor =
                                    all / stacks * BonusBetween(economy->Milestones, stacks, all);
                                return "+" + PlayerNumbers::Amount(profit * (factor - 1));
                            })
            .Distinct()
            .Subscribe([this](const std::string& text) { _gain->SetText(text); }));
    BindMilestones();
    BindButton();
}

void UpgradeManager::BindMilestones() {
    Add(_plot->NextMileStoneObs().Subscribe(
        [this](float share) { _milestoneSlider->SetWithoutNotice(share); }));
    const auto& stacks = _plot->State->ProductionAmount;
    Add(stacks.Subscribe([this, economy = _plot->Data->Economy](float amount) {
        const float next = economy->NextMilestone(amount);
        // After the last milestone nothing is ahead: the text is emptied, and the bonus disappears
        // together with its parent.
        const bool isAhead = next > amount;
        _milestoneText->SetText(isAhead ? Kiln::NumberText(next) : "");
        _bonus->Object().Parent()->SetActive(isAhead);
    }));
    Add(_plot->NextMileStone().Subscribe([this](const MilestoneLevel& next) {
        // A cutTime booster shortens the round, so its multiplier is inverted for display: 0.5
        // appears as a factor of 2.
        const float factor = next.Booster.Multiplier;
        _bonus->SetText(BonusText(next.Booster.BoosterType == BoosterType::cutTime ? 1 / factor : factor));
    }));
    Add(stacks.Pairwise().Subscribe([this](const auto& change) { Celebrate(change.first, change.second); }));
}

void UpgradeManager::Celebrate(float before, float now) {
    const float factor = BonusBetween(_plot->Data->Economy->Milestones, before, now);
    // The factor is 1 if no milestone lies between the numbers, and can be below 1 if the stacks
    // have become fewer.
    if (factor <= 1 || !IsActive()) return;
    _reachedBonus->SetText(BonusText(factor));
    _celebration->Play("Reached");
}

void UpgradeManager::BindButton() {
    const auto canBuy = Kiln::CombineLatest(
        _plot->State->Locked, _game->CurrentLocation.Money, _plot->StackPrice,
        [](bool locked, BigDouble money, BigDouble price) { return !locked && money >= price; });
    // Coins change often, but Distinct passes on only a change of the answer, so the button is
    // seldom touched.
    Add(canBuy.Distinct().Subscribe([this](bool can) {
        _addStackButton->SetInteractable(can);
        _addStackButton->Get<Kiln::Image>()->SetPicture(can ? _canBuyPicture : _notYetPicture);
    }));
    // By default the rate climbs from 2 purchases per second to 30 within the first second of
    // holding.
    const auto repeat = [curve = _buyingCurve](double startTime) {
        return RXExt::AnimationCurveObservable(startTime, curve);
    };
    Add(RXExt::OnButtonHeldEventsAsObservable(*_addStackButton, repeat)
            .Subscribe([this](const ButtonHoldEvent& event) {
                // Each press or repeat buys once; the release falls through and takes the pitch
                // back to its start.
                _isHeld = event.isDownOrHold();
                if (_isHeld) return ButtonHeld();
                _pitch = _startingPitch;
            }));
    // The purchase already happens when the finger enters the button, before the press. If it spends the last
    // coins, the press finds the button disabled, but must not look like a failed purchase.
    Add(Kiln::PointerDowns(_addStackButton->Object()).Subscribe([this](const Kiln::PointerEvent&) {
        if (!_addStackButton->Interactable && !_isHeld) Get<Kiln::Animator>()->Play("TooDear");
    }));
}

void UpgradeManager::ButtonHeld() {
    // With the defaults, the limit is 0.15 * 15 = 2.25. From 1, the first purchase sounds at 1.15,
    // and the ninth reaches the limit. The pitch has to rise before AddToStack, which plays it.
    _pitch = std::min(_pitch + _pitchIncrement, _pitchIncrement * static_cast<float>(_maxPitchIncrements));
    AddToStack();
}

// Limits the sounds to ten per second, because a held button buys faster.
void UpgradeManager::PlaySound() {
    const double now = Kiln::Engine::Current().clock.Time();
    // A skipped sound doesn't hold back the pitch, which ButtonHeld has already raised, so the
    // next audible one may be several increments higher.
    if (now < _nextSound) return;
    _nextSound = now + 0.1;
    // Higher sounds are quieter: at a pitch of 2.25 and a start of 1, the volume is about 0.44.
    _audio->source->SetVolume(_startingPitch / _pitch);
    _audio->source->SetPitch(_pitch);
    _audio->Play();
}

void UpgradeManager::AddToStack() {
    // Checked on each call, since the previous purchase may have spent the coins and switched the
    // button off while it is still held.
    if (!_addStackButton->IsInteractable()) return;
    PlaySound();
    Get<Kiln::Animator>()->Play("Planted");
    _purchases->BuyProductionStack(*_plot);
}

} // namespace Quorvel::Tillwick
