/*
 * Gives a section its title and its gaps, and measures where it stands in the scrolled page.
 * Places count downwards from the view's top, and need a ScrollView among the section's parents.
 */
#include "Tillwick.Game/shop/page/MainShopSection.h"

#include "Kiln/controls/ScrollView.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/parts/ScrollListTo.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopSection> listed;

void MainShopSection::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MainShopSection>(info)
        .Field("UpgContainer", &MainShopSection::_upgContainer)
        .Field("TabPicture", &MainShopSection::TabPicture)
        .Field("TabTag", &MainShopSection::TabTag)
        .Member("TitleText", &MainShopSection::TitleText)
        .Member("IsVisible", &MainShopSection::IsVisible);
}

Kiln::Stream<std::string> MainShopSection::TitleText() const {
    return Kiln::Just(_texts->Text(_data->LocKey));
}

Kiln::Ref<Kiln::SceneObject> MainShopSection::MakeGap() const {
    // Callers must expect an empty reference while the section is hidden.
    if (!Object().IsActive()) return {};
    auto& gap = MakeRow("Farmshop/Items/Gap");
    // The gap destroys itself once it is disabled, so it is gone when the page is next shown.
    gap.Add(gap.WhenDisabled().Subscribe([&gap](bool) { gap.Destroy(); }));
    return gap;
}

float MainShopSection::PlaceInView() const {
    return Tillwick::PlaceInView(*Object().GetInParents<Kiln::ScrollView>(), Object());
}

bool MainShopSection::IsInView() const {
    const float place = PlaceInView();
    const float viewHeight = Object().GetInParents<Kiln::ScrollView>()->Object().transform.Size().y;
    // In a view 900 high, a section 300 high is in view from -299 to 899, but not at -300 or 900.
    return place < viewHeight && place + Object().transform.Size().y > 0;
}

} // namespace Quorvel::Tillwick
