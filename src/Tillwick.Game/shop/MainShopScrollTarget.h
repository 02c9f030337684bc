#pragma once

#include "Kiln/objects/Curve.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class MainShopData;
struct MainShopContentData;

// Brings the shop's page to this section when somebody asks for it.
class MainShopScrollTarget : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const MainShopContentData& section, const MainShopData& shop);
    static constexpr auto Injection = &MainShopScrollTarget::Init;
    // What was asked for before the page opened is still there then.
    void OnEnabled() override;
    void OnDisabled() override;

    float offset = 0; // these three as in ListMovement
    float scrollTime = 1;
    Kiln::Curve ForceOverTime;

private:
    const MainShopContentData* _section = nullptr;
    const MainShopData* _shop = nullptr;
    Kiln::Subscription _requests;
    Kiln::Subscription _scrolling;
};

} // namespace Quorvel::Tillwick
