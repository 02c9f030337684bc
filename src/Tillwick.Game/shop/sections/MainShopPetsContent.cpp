/*
 * Adds rows for pets that have a product and aren't owned at creation, then ties the section's
 * visibility to whether one of them is still unowned. A pet bought later keeps its row, which is
 * only hidden.
 */
#include "Tillwick.Game/shop/sections/MainShopPetsContent.h"

#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/Pet.h"
#include "Tillwick.Game/shop/page/IAPMenuItem.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <functional>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopPetsContent> listed;

void MainShopPetsContent::OnCreated() {
    auto& section = *Get<MainShopSection>();
    // Sections are visible by default, so without this the early return below would leave an empty
    // one on show.
    section.IsVisible.Follow(Kiln::Just(false));
    if (!_game->IsMainLocation()) return;
    std::vector<Kiln::Stream<bool>> wanted;
    // Pet numbers start at 1 but indexes at 0, so 6 reads element 5. Rows appear in the order
    // given here.
    for (const int number : {1, 2, 6, 4, 3, 5}) {
        const auto& pet = Pet::All.at(static_cast<std::size_t>(number) - 1);
        const auto product = IAPManager::FirstWith(pet.Perk);
        const auto isOwned = pet.IsOwnedBy(_game->Player);
        if (!product || isOwned.Value()) continue;
        auto& row = IAPMenuItem::MakeRow(section, *product, "Farmshop/Items/IAPPetItem");
        Add(isOwned.Subscribe([&row](bool owned) { row.SetActive(!owned); }));
        wanted.push_back(RXExt::Not(isOwned));
    }
    section.IsVisible.Follow(RXExt::CombineLatestAnyTrue(wanted));
}

} // namespace Quorvel::Tillwick
