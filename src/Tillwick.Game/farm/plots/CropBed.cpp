/*
 * Builds the crop's bed under a plot and keeps it in step with the round. OnStart first creates
 * the bed, then subscribes to the plot and its harvest: the progress sets the size of the plants,
 * ripeness sets an animator flag, and the stacks and the remaining crop decide how many plants are
 * visible. All of this works on _plants, which is unset until ShowCrop has found it.
 */
#include "Tillwick.Game/farm/plots/CropBed.h"

#include "Kiln/canvas/Sprite.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/plots/PlotHarvest.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CropBed> listed;

void CropBed::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CropBed>(info)
        .Field("Smallest", &CropBed::_smallest)
        .Field("FullFrom", &CropBed::_fullFrom)
        .Field("FlickerBelow", &CropBed::_flickerBelow);
}

// Animators lose their parameters while a menu hides the farm.
void CropBed::OnEnabled() {
    // The object may be enabled before OnStart has created the plants.
    if (_plants) ShowRipe(_isRipe);
}

void CropBed::OnStart() {
    const auto* plot = Object().GetInParents<PlotManager>();
    ShowCrop(*plot->Data);
    const auto* harvest = plot->Get<PlotHarvest>();
    // A harvest in progress counts as ripe too, so the plants keep their full size while it takes
    // them away.
    const auto isRipe = RXExt::Or(plot->cropReady, harvest->Harvesting);
    const auto share = Kiln::CombineLatest(plot->PlotProgress, isRipe, plot->IngredientReadyTime,
                                           [this](float progress, bool ripe, float seconds) {
                                               return ripe || seconds < _flickerBelow ? 1 : progress;
                                           });
    Add(share.Subscribe([this](float value) { Grow(value); }));
    Add(isRipe.Subscribe([this](bool ripe) { ShowRipe(ripe); }));
    Add(Kiln::CombineLatest(plot->State->ProductionAmount, harvest->CropLeft, [](float stacks, float left) {
            return std::pair(stacks, left);
        }).Subscribe([this](const auto& now) { ShowPlants(now.first, now.second); }));
}

void CropBed::ShowRipe(bool ripe) {
    _isRipe = ripe;
    _plants->Get<Kiln::Animator>()->SetBool("Ripe", ripe);
}

void CropBed::ShowPlants(float stacks, float left) {
    const auto& plants = _plants->Children();
    // Logarithmic, so that the first stacks add the most. With 3 stacks, _fullFrom 10 and 6
    // plants, log 4 / log 11 = 0.58 gives 3.5 plants, rounded up to 4; with half the crop left, 2
    // stay visible.
    const float full = std::min(std::log(1 + stacks) / std::log(1 + _fullFrom), 1.0F);
    const float shown = std::ceil(full * static_cast<float>(plants.size())) * left;
    for (std::size_t i = 0; i < plants.size(); ++i)
        plants[i]->SetActive(static_cast<float>(i) < shown);
}

void CropBed::ShowCrop(const PlotData& crop) {
    auto& bed = _instantiator->Instantiate("Beds/" + crop.Bed);
    bed.SetParent(&Object(), false);
    bed.SetSiblingIndex(0); // drawn below the rim
    _plants = bed.FindChild("plants");
    for (auto* sprite : _plants->GetAllInChildren<Kiln::Sprite>()) {
        // Other sprites of the template keep their own picture.
        if (sprite->Object().Name() != "crop") continue;
        sprite->SetPicture({crop.Name});
        sprite->Object().transform.SetLocalRotation(crop.Turn);
    }
}

// Grows in steps that are just visible, so that a slow round needs few redraws.
void CropBed::Grow(float share) {
    const float step = std::round(share * 60) / 60;
    // _shown starts at -1, which no share from 0 to 1 can equal, so the first value sets the size.
    if (step == _shown) return;
    _shown = step;
    const Kiln::IdleMotion idle;
    const float size = Kiln::Mix(_smallest, 1, step);
    for (const auto& plant : _plants->Children())
        plant->transform.SetLocalScale({size, size, 1});
}

} // namespace Quorvel::Tillwick
