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

    // category is the section's type.
    void OpenCategory(const std::string& category);

private:
    Kiln::Need<MainShopData> _shop{*this};
    Kiln::Need<UIState> _uiState{*this};
};

} // namespace Quorvel::Tillwick
