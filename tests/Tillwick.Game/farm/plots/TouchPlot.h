#pragma once

#include "Kiln/input/Pointer.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <vector>

namespace Quorvel::Tillwick {

// Puts a finger down on the plot.
inline void Touch(const PlotManager& plot) {
    for (const auto& component : std::vector(plot.PlotButton->Object().Components()))
        if (auto* listener = dynamic_cast<Kiln::IPointerDown*>(component.get())) listener->OnPointerDown({});
}

} // namespace Quorvel::Tillwick
