#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class IAPManager;

// Writes a product's price into the text beside it, as soon as the store has told it.
class IAPPriceText : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    std::string bundleId;

private:
    Kiln::Need<const IAPManager> _store{*this};
};

} // namespace Quorvel::Tillwick
