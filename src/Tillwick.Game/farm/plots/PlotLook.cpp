/*
 * Shows one plot in its two forms, a locked bed with a price and an open bed with its crop.
 * OnStart binds the parts of the scene to the streams of the plot, the farm and the menus, and
 * from then on these drive the look. ShowAffordable and ShowOutline are shared by several
 * subscriptions, so they work out the whole look from current values, with _isAffordable as the
 * remembered result of the price check.
 */
#include "Tillwick.Game/farm/plots/PlotLook.h"

#include "Kiln/canvas/CanvasGroup.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Audio/DynamicClip.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Core/touch/HeldButtons.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<PlotLook> listed;

void PlotLook::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PlotLook>(info)
        .Field("Plot", &PlotLook::_plot)
        .Field("LockedPlot", &PlotLook::_lockedPlot)
        .Field("LockedPlotButtonRenderer", &PlotLook::_lockedBed)
        .Field("m_lockedPrice", &PlotLook::_lockedPrice)
        .Field("LockedCoin", &PlotLook::_lockedCoin)
        .Field("Padlock", &PlotLook::_padlock)
        .Field("Outline", &PlotLook::_outline)
        .Field("LockedActive", &PlotLook::_lockedActive)
        .Field("LockedInactive", &PlotLook::_lockedInactive)
        .Field("LockedAtEvents", &PlotLook::_lockedAtEvents)
        .Field("Ingredient", &PlotLook::_ingredient)
        .Field("ReadyIndicator", &PlotLook::_readyIndicator)
        .Field("ReadyGlow", &PlotLook::_readyGlow)
        .Field("m_readyProfit", &PlotLook::_readyProfit)
        .Field("m_slider", &PlotLook::_roundBar)
        .Field("Farmer", &PlotLook::_farmer)
        .Field("Rim", &PlotLook::_rim)
        .Field("RimColours", &PlotLook::_rimColours)
        .Field("Platinum", &PlotLook::_platinum)
        .Field("Animator", &PlotLook::_animator)
        .Field("m_collectPlotParticles", &PlotLook::_sparks)
        .Field("CollectSound", &PlotLook::_collectSound)
        .Field("timeSkipGlow", &PlotLook::_timeSkipGlow)
        .Field("timeSkipClock", &PlotLook::_timeSkipClock);
}

void PlotLook::Init(const Kiln::Named<SlerpManager, "CoinSlerps">& coins,
                    const Kiln::Named<SlerpManager, "SunSlerps">& suns) {
    _coins = &*coins;
    _suns = &*suns;
    // Plots are bought while a menu hides the farm: OnStart shows how they arrive.
    Object().Add(_plot->Unlocked.Subscribe([this](bool) { _isNew = true; }));
}

// Animators lose their parameters while a menu hides the farm.
void PlotLook::OnEnabled() { ShowAffordable(_isAffordable); }

void PlotLook::OnStart() {
    BindLocked();
    BindCrop();
    BindTimeSkipMark();
    ShowRim();
    if (_isNew) _animator->Play("DropIn"); // with dust and a sound
}

void PlotLook::BindLocked() {
    const auto& locked = _plot->State->Locked;
    const BigDouble price = _plot->Data->Economy->IngredientUnlockPrice;
    Add(RXExt::SubscribeToActive(locked, *_lockedPlot));
    Add(RXExt::SubscribeToActive(RXExt::Not(locked), *_ingredient));
    const bool isFree = price == 0;
    _lockedPrice->SetText(isFree ? _texts->Text("Plot.Free") : PlayerNumbers::Amount(price));
    _lockedCoin->SetActive(!isFree);

    _outline->SetPicture({_plot->Data->Name});
    // The outline marks the first locked plot, so unlocking any plot may move it here.
    Add(_game->Plots.UnlockedPlots.Count().Subscribe([this](std::size_t) { ShowOutline(); }));
    Add(_game->Plots.WantedBed.Subscribe([this](const std::string&) { ShowOutline(); }));

    const auto harvest = _game->HarvestManager->HarvestEventOnGoing();
    // A harvest counts as not affordable, whatever the money. Distinct drops repeats: at a price
    // of 100, going from 99 to 100 coins passes, but going on to 150 does not. Following ends once
    // the plot is unlocked.
    Add(Kiln::CombineLatest(_game->CurrentLocation.Money, harvest,
                            [price](BigDouble money, bool harvests) { return money >= price && !harvests; })
            .Distinct()
            .TakeUntil(locked.Filter(RXExt::IsFalse))
            .Subscribe([this](bool affordable) { ShowAffordable(affordable); }));
    // Neither switch changes whether the plot is affordable, only how that is shown, so the last
    // result is simply shown again.
    for (const auto& cannotBuy : {_game->UI->ToggleMenuOn, _game->UI->SunEventToggled})
        Add(cannotBuy.Subscribe([this](bool) { ShowAffordable(_isAffordable); }));
    Add(_plot->PlotButton->OnClick.Raised().Subscribe([this](auto) {
        // During a harvest this plays too, since _isAffordable is then false even for a rich
        // player.
        if (_plot->State->Locked.Value() && !_isAffordable) _padlock->Get<Kiln::Animator>()->Play("TooDear");
    }));
}

// Stores the result first, because ShowOutline reads it for the opacity, and OnEnabled and the
// menu switches pass it in again.
void PlotLook::ShowAffordable(bool affordable) {
    _isAffordable = affordable;
    const bool isInTheSun = _game->UI->SunEventToggled.Value();
    const auto inactive = _game->IsMainLocation() ? _lockedInactive : _lockedAtEvents;
    _lockedBed->SetColour(affordable && !isInTheSun ? _lockedActive : inactive);
    // The padlock depends on the price check alone. During the sun event an affordable bed
    // therefore has the inactive colour but no padlock.
    _padlock->SetActive(!affordable);
    ShowOutline();
    // The call for attention also stops while ToggleMenuOn is set, which leaves the colour as it
    // is.
    _lockedPlot->Get<Kiln::Animator>()->SetBool("Calls", affordable && !isInTheSun &&
                                                             !_game->UI->ToggleMenuOn.Value());
}

void PlotLook::ShowOutline() {
    // The plots are walked by position, so this finds the lowest locked one: with 1 to 3 open and
    // 4 and 5 locked, it is 4. When all are open it returns the end, which must not be
    // dereferenced.
    const auto next =
        std::ranges::find_if(_game->Plots, [](const auto& plot) { return plot->State->Locked.Value(); });
    const bool isNext = next != _game->Plots.end() && *next == _plot;
    // FindPlot returns null if no plot has the wanted crop, and null never equals this plot.
    const bool isWanted = _game->Plots.FindPlot(_game->Plots.WantedBed.Value()) == _plot.Get();
    _outline->Object().SetActive(isNext || isWanted);
    // A locked bed is dimmed only if it is neither next, nor wanted, nor affordable.
    _lockedPlot->Get<Kiln::CanvasGroup>()->SetOpacity(isNext || isWanted || _isAffordable ? 1 : 0.82F);
}

void PlotLook::BindCrop() {
    // A reference, which the subscriptions below keep using: the plot has to hold on to this state
    // as long as they run.
    const auto& state = *_plot->State;
    const auto harvest = _game->HarvestManager->HarvestEventOnGoing();
    const auto waits = RXExt::And(_plot->cropReady, RXExt::Not(harvest));
    Add(RXExt::SubscribeToActive(waits, *_readyIndicator));
    Add(RXExt::SubscribeToActive(waits, *_readyGlow));
    // Skip(1) drops the value that arrives on subscribing, so crop that was already waiting makes
    // no sound when the plot appears.
    Add(waits.Skip(1).Subscribe([this, &state](bool ready) {
        // No sound for a farmer's crop: on a late farm, it would never stop.
        if (ready && !state.Farmer.Value() && IsActive()) _readyIndicator->Get<DynamicClip>()->Play();
    }));
    Add(RXExt::SubscribeToActive(Kiln::CombineLatest(state.Farmer, state.Locked, harvest,
                                                     [](bool farmer, bool locked, bool harvests) {
                                                         return farmer && !locked && !harvests;
                                                     }),
                                 *_farmer));
    Add(RXExt::SubscribeToActive(
        Kiln::CombineLatest(state.Farming, state.Farmer, _plot->cropReady, harvest,
                            [](bool farming, bool farmer, bool ready, bool harvests) {
                                // With a farmer the bar stays even when crop is ready. Without one
                                // it shows only while the crop grows, and then gives way to the
                                // ready mark. A harvest hides it in both cases.
                                return (farmer || (farming && !ready)) && !harvests;
                            }),
        *_roundBar));
    // Compares the finished texts, not the amounts, so a gain too small to change the shown number
    // causes no redraw.
    Add(_plot->accumulatedProfit.Map([](BigDouble coins) { return PlayerNumbers::Amount(coins); })
            .Distinct()
            .Subscribe([this](const std::string& text) {
                const Kiln::IdleMotion idle; // fewer frames, because farmers change the text all the time
                _readyProfit->SetText(text);
            }));
    Add(RXExt::ButtonDownsOrEnters(*_plot->PlotButton).Subscribe([this, harvest](bool) {
        if (!harvest.Value()) _animator->Play("Touched"); // a harvest has its own animations
    }));
    Add(_plot->Collected.Subscribe([this](BigDouble coins) { ShowCollected(coins); }));
}

// The more the crop adds to what the player has, the more coins fly.
void PlotLook::ShowCollected(BigDouble coins) {
    _sparks->Burst(6);
    _collectSound->Play();
    // Three pieces fly at least. 50 coins against 200 in hand are a share of 0.25, which adds 1
    // after rounding down, so 4 fly. A share of 1 or more adds the full 5 and makes 8. So does any
    // other value outside the open range, NaN included, which keeps such values out of the cast to
    // int.
    const float share = (coins / _game->CurrentLocation.Money.Value()).ToFloat();
    auto& flight = _weather->SunEventOn.Value() ? *_suns : *_coins;
    flight.SlerpFromWorld(_sparks->Object().transform.Position(),
                          3 + static_cast<int>(share > 0 && share < 1 ? 5 * share : 5));
}

void PlotLook::BindTimeSkipMark() {
    // Copies the shared pointer, so the subscription that clears the mark keeps the state alive by
    // itself.
    const auto state = _plot->State;
    Add(RXExt::SubscribeToActive(state->TimeSkipMarked, *_timeSkipGlow));
    Add(RXExt::SubscribeToActive(state->TimeSkipMarked, *_timeSkipClock));
    // The first touch clears the mark, and both signs above vanish because they follow the same
    // property.
    Add(RXExt::ButtonDownsOrEnters(*_plot->PlotButton).Subscribe([state](bool) {
        state->TimeSkipMarked.Set(false);
    }));
}

// The rim of the bed has the colour of the last level completed on the crop's card.
void PlotLook::ShowRim() {
    // Away from the main farm the level is fixed at Locked, so the rim stays hidden and the card
    // is not asked for. Naming the stream type gives both branches a common type.
    const auto level = _game->IsMainLocation() ? Kiln::Stream<CardLevel>(_plot->Card().AchievedLevel)
                                               : Kiln::Just(CardLevel::Locked);
    Add(level.Subscribe([this](CardLevel achieved) {
        _rim->Object().SetActive(achieved != CardLevel::Locked);
        _platinum->SetActive(achieved == CardLevel::Platinum);
        // Locked has no colour of its own, so the list begins one level later: the level of value
        // 1 takes element 0. A new level needs a further colour, or at() throws.
        if (achieved != CardLevel::Locked)
            _rim->SetColour(_rimColours.at(static_cast<std::size_t>(achieved) - 1));
    }));
}

} // namespace Quorvel::Tillwick
