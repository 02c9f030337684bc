/*
 * Turns the collection levels kept by GachaService into a picture and a text such as "3/40", both
 * as streams that follow its changes.
 */
#include "Tillwick.Game/cards/CollectionStatus.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/cards/CardManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CollectionStatus> listed;

void CollectionStatus::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CollectionStatus>(info)
        .Member("Picture", &CollectionStatus::Picture)
        .Member("Progress", &CollectionStatus::Progress);
}

Kiln::Stream<Kiln::Picture> CollectionStatus::Picture() const {
    return Kiln::CombineLatest(_gacha->CurrentCollectionLevel, _gacha->CurrentPlatinumLevel,
                               [](CardLevel level, int platinumLevel) {
                                   // Locked is tested first, so it shows the album whatever the
                                   // Platinum count. Platinum with a count of 0 still gets
                                   // "cards/level-platinum"; from 1 on, the complete picture
                                   // replaces it.
                                   if (level == CardLevel::Locked) return Kiln::Picture{"album"};
                                   return platinumLevel > 0 ? Kiln::Picture{"cards/level-complete"}
                                                            : CardManager::PictureOf("level", level);
                               });
}

Kiln::Stream<std::string> CollectionStatus::Progress() const {
    // The total is read once, when Progress is called. Only the first number changes afterwards.
    return _gacha->CurrentLevelIngredients.Map([all = _player->CardDatas.Size()](int ahead) {
        return std::to_string(ahead) + "/" + std::to_string(all);
    });
}

} // namespace Quorvel::Tillwick
