#include "Tillwick.Game/ui/FarmStill.h"

#include "Kiln/canvas/Screen.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmStill> listed;

void FarmStill::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmStill>(info)
        .Field("Picture", &FarmStill::_picture)
        .Field("Size", &FarmStill::_size)
        .Field("Moving", &FarmStill::_moving);
}

void FarmStill::ShowFarm(Kiln::SceneObject& farm, bool shown) {
    if (!shown && farm.ActiveSelf())
        _picture->SetPicture(Kiln::Screen::Current().DrawInto("the farm", farm, _size));
    _picture->Object().SetActive(!shown);
    farm.SetActive(shown);
    for (const auto& animator : _moving)
        animator->Speed = shown ? 1 : 0;
}

} // namespace Quorvel::Tillwick
