/*
 * Waits for one crop's card to reach Bronze and then creates the configured object, giving it that
 * card.
 */
#include "Tillwick.Game/cards/NewCropUnlockedObjects.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<NewCropUnlockedObjects> listed;

void NewCropUnlockedObjects::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NewCropUnlockedObjects>(info)
        .Field("Crop", &NewCropUnlockedObjects::_crop)
        .Field("UnlockPrefab", &NewCropUnlockedObjects::_unlockPrefab)
        .Member("Instantiated", &NewCropUnlockedObjects::Instantiated);
}

void NewCropUnlockedObjects::OnCreated() {
    const auto& card = CardData::Of(_player->CardDatas, _crop);
    // Skip drops the value that the card has already, so a crop discovered earlier creates
    // nothing. First ends the wait after one match. The lambda holds its own shared pointer to the
    // card.
    Add(card->CurrentCardLevel.Skip(1)
            .First([](CardLevel level) { return level == CardLevelExt::Next(CardLevel::Locked); })
            .Subscribe([this, card](CardLevel) {
                Instantiated.Set(_instantiator->InstantiateWithObjectContext(_unlockPrefab, card, &Object()));
            }));
}

} // namespace Quorvel::Tillwick
