/*
 * Makes the tiles act as a radio group without knowing each other: a click writes the tile's id to
 * the bird's shared selection, and each frame is derived from that same value.
 */
#include "Tillwick.Game/ads/bird/BirdAdSelectableItem.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/Bird.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<BirdAdSelectableItem> listed;

void BirdAdSelectableItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BirdAdSelectableItem>(info)
        .Field("SelectedFrame", &BirdAdSelectableItem::_selectedFrame)
        .Operation("OnSelectThis", &BirdAdSelectableItem::OnSelectThis);
}

void BirdAdSelectableItem::Show(int id) {
    // Kept for OnSelectThis, which would select 0 if it ran before Show.
    _id = id;
    const auto isSelected = _bird->BirdSelection.Map([id](int selection) { return selection == id; });
    Add(RXExt::SubscribeToActive(isSelected, *_selectedFrame));
}

void BirdAdSelectableItem::OnSelectThis() { _bird->BirdSelection.Set(_id); }

} // namespace Quorvel::Tillwick
