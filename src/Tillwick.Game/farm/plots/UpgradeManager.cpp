/*
 * Runs the panel on which the player buys stacks for one plot. Init and SetupPanel hand over the
 * services and the plot, and both have to come before OnStart, which binds the texts, the
 * milestone bar and the button to them. A held button goes through ButtonHeld, which raises the
 * pitch, to AddToStack, which plays the feedback and buys through Purchases. The streams of money
 * and price then decide whether the button stays usable.
 */
#include "Tillwick.Game/farm/plots/UpgradeManager.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/numbers/BigString.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Core/touch/HeldButtons.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <algorithm>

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
        .Field("m_Audio", &UpgradeManager::_audio)
        .Field("BuyingCurve", &UpgradeManager::_buyingCurve);
}

void UpgradeManager::Init(GameService& game, Purchases& purchases) {
    _game = &game;
    _purchases = &purchases;
}

// The panel of a locked plot stays hidden, so it can't wait for its own start to show itself.
void UpgradeManager::SetupPanel(PlotManager& plot) {
    _plot = plot;
    Object().Add(RXExt::SubscribeToActive(plot.State->Locked.Map([](bool locked) { return !locked; }),
                                          *Object().Parent()));
}

void UpgradeManager::OnStart() {
    const auto& plot = *_plot;
    const auto& state = *plot.State;
    _cropPicture->SetPicture({plot.Data->Name});
    Add(plot.NextMileStoneObs().Subscribe(
        [this](float share) { _milestoneSlider->SetWithoutNotice(share); }));
    Add(plot.StackPrice.Subscribe(
        [this](BigDouble price) { _addToStackPrice->SetText(BigString::ToString(price, 2)); }));
    Add(state.ProductionAmount.Subscribe(
        [this](float amount) { _growingAmountText->SetText(Kiln::NumberText(amount)); }));
    Add(plot.AmountToPlant.Subscribe(
        [this](float amount) { _amountToPlant->SetText("+" + Kiln::NumberText(amount)); }));
    BindButton();
}

void UpgradeManager::BindButton() {
    // Recomputed when the lock, the money or the price changes. Money equal to the price is
    // enough.
    const auto canBuy = Kiln::CombineLatest(
        _plot->State->Locked, _game->CurrentLocation.Money, _plot->StackPrice,
        [](bool locked, BigDouble money, BigDouble price) { return !locked && money >= price; });
    // Distinct passes on only a flip between true and false, so steady income doesn't set the same
    // picture again and again.
    Add(canBuy.Distinct().Subscribe([this](bool can) {
        _addStackButton->SetInteractable(can);
        _addStackButton->Get<Kiln::Image>()->SetPicture(can ? _canBuyPicture : _notYetPicture);
    }));
    Add(RXExt::OnButtonHeldAsObservable(*_addStackButton, _buyingCurve).Subscribe([this](std::int64_t) {
        ButtonHeld();
    }));
    // Listens to the object's raw pointer events, apart from the held stream that buys, to answer
    // a press on a disabled button with an animation.
    Add(Kiln::PointerDowns(_addStackButton->Object()).Subscribe([this](const Kiln::PointerEvent&) {
        if (!_addStackButton->Interactable) Get<Kiln::Animator>()->Play("TooDear");
    }));
    // Leaving the button counts as a release, so the next hold starts its rise in pitch from the
    // bottom again.
    Add(RXExt::ButtonUpsOrExits(*_addStackButton).Subscribe([this](bool) { _pitch = startingPitch; }));
}

void UpgradeManager::ButtonHeld() {
    // Raised before the sound plays: the first purchase after a release already sounds one
    // increment above startingPitch, capped at highestPitch.
    _pitch = std::min(_pitch + pitchIncrement, highestPitch);
    AddToStack();
}

void UpgradeManager::AddToStack() {
    // A hold can outlast the money. Once canBuy has disabled the button, this stops further ticks
    // before they make a sound or buy.
    if (!_addStackButton->IsInteractable()) return;
    _audio->source->SetPitch(_pitch);
    _audio->Play();
    Get<Kiln::Animator>()->Play("Planted");
    _purchases->BuyProductionStack(*_plot);
}

} // namespace Quorvel::Tillwick
