#pragma once

#include "Tillwick.Game/ui/parts/ScrollTarget.h"

namespace Quorvel::Tillwick {

class MainShopData;
struct MainShopContentData;

// Brings the shop's page to this section.
class MainShopScrollTarget : public ScrollTarget {
public:
    void Init(const MainShopContentData& section) { _section = &section; }
    static constexpr auto Injection = &MainShopScrollTarget::Init;

private:
    Kiln::Stream<bool> Requests() const override;
    void ForgetRequest() const override;

    const MainShopContentData* _section = nullptr;
    Kiln::Need<const MainShopData> _shop{*this};
};

} // namespace Quorvel::Tillwick
