#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Particles.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/Slider.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Audio/DynamicAudioSource.h"

namespace Quorvel::Tillwick {

class GameService;
class PlotManager;
class Purchases;

// The panel over a plot on which the player buys stacks. While its button is held, it buys faster and faster,
// with a rising sound.
class UpgradeManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // To be called before the panel is first shown.
    void SetupPanel(PlotManager& plot);
    void OnStart() override;

    // Buys what the plot offers, if the button allows it.
    void AddToStack();
    void ButtonHeld();

private:
    void BindButton();
    void BindMilestones();
    void PlaySound();
    // Celebrates the milestones between these numbers of stacks, if there are any.
    void Celebrate(float before, float now);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<Purchases> _purchases{*this};
    Kiln::Ref<PlotManager> _plot;

    Kiln::Ref<Kiln::Image> _cropPicture;
    Kiln::Ref<Kiln::Slider> _milestoneSlider;
    Kiln::Ref<Kiln::Button> _addStackButton;
    Kiln::Picture _canBuyPicture; // the button's picture while there are enough coins
    Kiln::Picture _notYetPicture;
    Kiln::Ref<Kiln::Text> _addToStackPrice;
    Kiln::Ref<Kiln::Text> _growingAmountText;
    Kiln::Ref<Kiln::Text> _amountToPlant;
    Kiln::Ref<Kiln::Text> _gain;          // coins that the next purchase adds in the time of a round
    Kiln::Ref<Kiln::Text> _milestoneText; // stacks at the next milestone
    Kiln::Ref<Kiln::Text> _bonus;         // factor of the next milestone
    Kiln::Ref<Kiln::Text> _reachedBonus;
    Kiln::Ref<Kiln::Animator> _celebration;               // plays "Reached"
    Kiln::Ref<Kiln::Particles> _addToProductionParticles; // show the crop
    Kiln::Ref<DynamicAudioSource> _audio;
    Kiln::Curve _buyingCurve = Kiln::Curve::Linear(0, 2, 1, 30); // purchases per second by seconds held
    float _pitchIncrement = 0.15F;                               // added by each purchase while held
    int _maxPitchIncrements = 15;                                // the pitch is at most this many increments
    float _startingPitch = 1;
    float _pitch = 1;
    bool _isHeld = false;
    double _nextSound = 0;
};

} // namespace Quorvel::Tillwick
