#include "Tillwick.Game/cards/CollectionStatus.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CollectionStatus> listed;

void CollectionStatus::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CollectionStatus>(info).Member("Progress", &CollectionStatus::Progress);
}

Kiln::Stream<std::string> CollectionStatus::Progress() const {
    return _gacha->CurrentLevelIngredients.Map([all = _player->CardDatas.Size()](int ahead) {
        return std::to_string(ahead) + "/" + std::to_string(all);
    });
}

} // namespace Quorvel::Tillwick
