#pragma once

#include "Kiln/objects/Curve.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"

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

    float offset = 0;          // how far below the upper edge it comes to stand
    float scrollTime = 1;      // in seconds, for the curve
    Kiln::Curve ForceOverTime; // the share of the way that is gone in a frame

private:
    Kiln::Routine ScrollToMe();

    const MainShopContentData* _section = nullptr;
    const MainShopData* _shop = nullptr;
    Kiln::Subscription _requests;
    Kiln::Subscription _scrolling;
};

} // namespace Quorvel::Tillwick
