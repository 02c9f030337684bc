#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Sells packs of gems for money.
class MainShopIAPContent : public Kiln::Component {
public:
    void OnCreated() override;
};

} // namespace Quorvel::Tillwick
