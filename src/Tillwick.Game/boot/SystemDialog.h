#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/ui/ISystemDialog.h"

namespace Quorvel::Tillwick {

// Shows the device's dialogs as windows in the game, which stay open when the scene changes.
class SystemDialog : public ISystemDialog {
public:
    explicit SystemDialog(const GameInstantiator& instantiator) : _instantiator(instantiator) {}
    void Show(Content content) override;

private:
    const GameInstantiator& _instantiator;
};

} // namespace Quorvel::Tillwick
