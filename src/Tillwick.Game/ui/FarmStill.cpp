/*
 * Swaps the live farm for a picture of it whenever a farm popup or a page covers it, and swaps
 * back once neither does. Two streams are joined into one covered state, and ShowFarm acts on its
 * changes. The picture has to be taken while the farm is still active, so the order of steps in
 * ShowFarm matters.
 */
#include "Tillwick.Game/ui/FarmStill.h"

#include "Kiln/canvas/Screen.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/UICameraManager.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmStill> listed;

void FarmStill::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmStill>(info)
        .Field("Picture", &FarmStill::_picture)
        .Field("Size", &FarmStill::_size)
        .Field("Moving", &FarmStill::_moving);
}

void FarmStill::OnStart() {
    Add(RXExt::Or(IsBehindPopup(), IsBehindPage()).Distinct().Subscribe([this](bool isCovered) {
        ShowFarm(!isCovered);
    }));
}

Kiln::Stream<bool> FarmStill::IsBehindPopup() const {
    return _uiState->MenuTypeOpen.Map([](MenuType type) { return type == MenuType::FarmPopup; });
}

Kiln::Stream<bool> FarmStill::IsBehindPage() const {
    const auto& cameras = *Get<UICameraManager>();
    // The show stream sends only true, so it is turned into false here; the hide stream's true
    // already means covered.
    return Kiln::Merge(cameras.SceneCameraShowObjects.Map([](bool) { return false; }),
                       cameras.SceneCameraHideObjects);
}

void FarmStill::ShowFarm(bool shown) {
    auto& farm = *_game->Farm;
    // A farm that is already hidden isn't drawn again, and the earlier picture stays.
    if (!shown && farm.IsSetActive()) {
        for (auto* animator : farm.GetAllInChildren<Kiln::Animator>())
            animator->SkipToEnd(); // otherwise things that fall onto a bed would stop in the air
        _picture->SetPicture(Kiln::Screen::Current().DrawInto("the farm", farm, _size));
    }
    _picture->Object().SetActive(!shown);
    farm.SetActive(shown);
    // These objects stay active and visible, so their animators are stopped by speed instead.
    for (const auto& object : _moving)
        for (auto* animator : object->GetAllInChildren<Kiln::Animator>())
            animator->Speed = shown ? 1 : 0;
}

} // namespace Quorvel::Tillwick
