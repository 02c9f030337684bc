#include "Kiln/engine/Redraw.h"

#include <utility>

namespace Kiln {

namespace {
bool isAsked = true;
} // namespace

void AskForRedraw() {
    isAsked = true;
}

bool TakeRedrawRequest() {
    return std::exchange(isAsked, false);
}

} // namespace Kiln
