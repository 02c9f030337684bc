/*
 * OpenCategory first hands the section's type to the shared shop data and then opens the menu
 * through the UI state, so a button needs no reference to the page itself.
 */
#include "Tillwick.Game/shop/page/OpenMainShopCategoryHelper.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<OpenMainShopCategoryHelper> listed;

void OpenMainShopCategoryHelper::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<OpenMainShopCategoryHelper>(info).Operation("OpenCategory",
                                                            &OpenMainShopCategoryHelper::OpenCategory);
}

void OpenMainShopCategoryHelper::OpenCategory(const std::string& category) {
    _shop->ScrollToType(category);
    _uiState->MenuOpen.Set(Menu::FarmImprovementsFullscreen);
}

} // namespace Quorvel::Tillwick
