#pragma once

#include "Tillwick.DebugMenu/CommandGrid.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

// A page of the debug menu, with access to the farm's services.
class BaseDebugMenuPage : public Kiln::Component {
protected:
    template <class T> T& Service() const { return _instantiator->Container.Get<T>(); }
    // Sends what the function returns, now and each second.
    static Kiln::Stream<std::string> Watch(std::function<std::string()> value) {
        return Kiln::Timer(0, 1).Map([value = std::move(value)](std::int64_t) { return value(); });
    }

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
