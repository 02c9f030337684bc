#include "Tillwick.Game/farm/plots/CropBed.h"

#include "Kiln/canvas/Sprite.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CropBed> listed;

void CropBed::Kind::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Kind>(info)
        .Field("Ground", &Kind::Ground)
        .Field("Plants", &Kind::Plants)
        .Field("Crops", &Kind::Crops);
}

void CropBed::Turn::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Turn>(info).Field("Crop", &Turn::Crop).Field("Degrees", &Turn::Degrees);
}

void CropBed::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CropBed>(info)
        .Field("Kinds", &CropBed::_kinds)
        .Field("Turns", &CropBed::_turns)
        .Field("Smallest", &CropBed::_smallest)
        .Field("FlickerBelow", &CropBed::_flickerBelow);
}

// Animators forget what they were told when a menu hides the farm.
void CropBed::OnEnabled() {
    if (_plants) ShowRipe(_isRipe);
}

void CropBed::OnStart() {
    const auto* plot = Object().GetInParents<PlotManager>();
    ShowCrop(plot->Data->Name);
    const auto share = Kiln::CombineLatest(plot->PlotProgress, plot->cropReady, plot->IngredientReadyTime,
                                           [this](float progress, bool ready, float seconds) {
                                               return ready || seconds < _flickerBelow ? 1 : progress;
                                           });
    Add(share.Subscribe([this](float value) { Grow(value); }));
    Add(plot->cropReady.Subscribe([this](bool ready) { ShowRipe(ready); }));
}

void CropBed::ShowRipe(bool ripe) {
    _isRipe = ripe;
    _plants->Get<Kiln::Animator>()->SetBool("Ripe", ripe);
}

void CropBed::ShowCrop(const std::string& crop) {
    for (const auto& kind : _kinds) {
        const bool fits =
            !_plants && (kind.Crops.empty() || std::ranges::find(kind.Crops, crop) != kind.Crops.end());
        kind.Ground->SetActive(fits);
        if (fits) _plants = kind.Plants;
    }
    const auto turn = std::ranges::find(_turns, crop, &Turn::Crop);
    for (auto* sprite : _plants->GetAllInChildren<Kiln::Sprite>()) {
        if (sprite->Object().Name() != "crop") continue;
        sprite->SetPicture({crop});
        if (turn != _turns.end()) sprite->Object().transform.SetLocalRotation(turn->Degrees);
    }
}

// In steps that can just be seen, so that a slow round costs nearly nothing.
void CropBed::Grow(float share) {
    const float step = std::round(share * 60) / 60;
    if (step == _shown) return;
    _shown = step;
    const Kiln::IdleMotion idle;
    const float size = Kiln::Mix(_smallest, 1, step);
    for (const auto& plant : _plants->Children())
        plant->transform.SetLocalScale({size, size, 1});
}

} // namespace Quorvel::Tillwick
