#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class IAPManager;

// Shows a product's price in the text of the same object, once the store has sent it.
class IAPPriceText : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    std::string bundleId;

private:
    Kiln::Need<const IAPManager> _store{*this};
};

} // namespace Quorvel::Tillwick
