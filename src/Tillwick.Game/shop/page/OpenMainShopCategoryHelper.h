#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class MainShopData;
class UIState;

// Lets a button open the shop at a section.
class OpenMainShopCategoryHelper : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const MainShopData& shop, UIState& uiState);
    static constexpr auto Injection = &OpenMainShopCategoryHelper::Init;

    // By the section's type.
    void OpenCategory(const std::string& category);

private:
    const MainShopData* _shop = nullptr;
    UIState* _uiState = nullptr;
};

} // namespace Quorvel::Tillwick
