#pragma once

#include "Tillwick.Game/ui/parts/ScrollTarget.h"

namespace Quorvel::Tillwick {

class MainShopData;
struct MainShopContentData;

// Scrolls the shop's page to this section.
class MainShopScrollTarget : public ScrollTarget {
private:
    Kiln::Stream<bool> Requests() const override;
    void ForgetRequest() override;

    Kiln::Need<const MainShopContentData> _section{*this};
    Kiln::Need<MainShopData> _shop{*this};
};

} // namespace Quorvel::Tillwick
