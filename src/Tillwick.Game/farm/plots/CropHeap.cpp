#include "Tillwick.Game/farm/plots/CropHeap.h"

#include "Kiln/canvas/Sprite.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Audio/DynamicClip.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/PlotHarvest.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CropHeap> listed;

void CropHeap::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CropHeap>(info)
        .Field("Minutes", &CropHeap::_minutes)
        .Field("Counts", &CropHeap::_counts)
        .Field("Places", &CropHeap::_places)
        .Field("Piece", &CropHeap::_piece)
        .Field("Pieces", &CropHeap::_pieces)
        .Field("Burst", &CropHeap::_burst);
}

void CropHeap::OnStart() {
    _plot = Object().GetInParents<PlotManager>();
    _burst->Picture = {_plot->Data->Name};
    // The crop drops once the player can see it, not behind the clouds.
    Add(Kiln::CombineLatest(_game->IsSceneStarted, _plot->State->AccumulatedCrop,
                            _plot->State->ProductionAmount, _plot->IngredientReadyTime,
                            [this](bool isSeen, float crop, float stacks, float seconds) {
                                const float rounds = crop / std::max(stacks, 1.0F);
                                return isSeen && rounds >= 2 ? CountFor(rounds * seconds / 60) : 0;
                            })
            .Distinct()
            .Subscribe([this](std::size_t count) { GrowTo(count); }));
    const auto* harvest = _plot->Get<PlotHarvest>();
    Add(_plot->cropReady.Subscribe([this, harvest](bool ready) {
        if (!ready && !harvest->Harvesting.Value()) Empty();
    }));
    Add(harvest->CropLeft.Subscribe([this](float left) {
        if (left < 1) Empty(); // the first swipe of a harvest removes the whole heap
    }));
}

std::size_t CropHeap::CountFor(float minutes) const {
    const auto next = std::ranges::upper_bound(_minutes, minutes);
    return next == _minutes.begin() ? 0 : static_cast<std::size_t>(_counts.at(next - _minutes.begin() - 1));
}

// Ignores smaller counts: after more is planted, the waiting crop counts as fewer minutes of growth, but none
// of it is gone.
void CropHeap::GrowTo(std::size_t count) {
    if (count <= _count) return;
    _count = count;
    Play(DropPieces());
}

void CropHeap::Empty() {
    const auto count = std::exchange(_count, 0);
    if (count == 0) return;
    RXExt::DestroyAndNotifyChildren(*_pieces);
    if (!IsActive() || _game->ReloadingMain) return; // the clouds hide the end of a season
    _burst->Burst(static_cast<int>(count) * 2);
    Get<DynamicClip>()->Play();
}

// Drops the pieces one after another.
Kiln::Routine CropHeap::DropPieces() {
    while (_pieces->Children().size() < _count) {
        AddPiece(_places.at(_pieces->Children().size()));
        co_await Kiln::Seconds(0.05F);
    }
}

void CropHeap::AddPiece(Kiln::Vector2 place) {
    auto& piece = _instantiator->Instantiate(_piece, *_pieces);
    piece.transform.SetLocalPosition({place.x, place.y, 0});
    const auto isBehind = [=](const auto& other) { return other->transform.LocalPosition().y > place.y; };
    piece.SetSiblingIndex(static_cast<std::size_t>(std::ranges::count_if(_pieces->Children(), isBehind)));
    auto& picture = *piece.GetInChildren<Kiln::Sprite>();
    picture.SetPicture({_plot->Data->Name});
    picture.Object().transform.SetLocalRotation(_plot->Data->Turn);
    if (IsActive()) piece.Get<Kiln::Animator>()->Play("Drop"); // a menu may hide the farm
}

} // namespace Quorvel::Tillwick
