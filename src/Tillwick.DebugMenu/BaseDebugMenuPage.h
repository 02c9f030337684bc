#pragma once

#include "Tillwick.DebugMenu/CommandGrid.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

// A page of the debug menu. It has the farm's services at hand; its tab bears the name of its object.
class BaseDebugMenuPage : public Kiln::Component {
protected:
    template <class T> T& Service() const { return _instantiator->Container.Get<T>(); }

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
