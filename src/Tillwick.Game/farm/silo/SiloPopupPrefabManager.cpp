/*
 * Shows whether one look of the silo is reached, and whether it is next, updated with the
 * purchased level.
 */
#include "Tillwick.Game/farm/silo/SiloPopupPrefabManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SiloPopupPrefabManager> listed;

void SiloPopupPrefabManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SiloPopupPrefabManager>(info)
        .Field("Look", &SiloPopupPrefabManager::_look)
        .Field("CheckMark", &SiloPopupPrefabManager::_checkMark)
        .Field("Next", &SiloPopupPrefabManager::_next);
}

void SiloPopupPrefabManager::Initialize(const SiloUpgradeItem& item) {
    // Stored before the subscription, because Show compares with it and may be called as soon as
    // the subscription exists.
    _item = item;
    _look->SetLook(item.VisualLevel);
    Add(_player->PurchasedSiloLevel.Subscribe([this](int level) { Show(level); }));
}

void SiloPopupPrefabManager::Show(int purchasedLevel) {
    const bool isReached = purchasedLevel >= _item.HeroLevel;
    _look->SetKnown(isReached);
    _checkMark->SetActive(isReached);
    // For a look that begins at level 5, level 3 marks nothing, 4 marks it as next and 5 ticks it.
    _next->SetActive(purchasedLevel + 1 == _item.HeroLevel);
}

} // namespace Quorvel::Tillwick
