/*
 * Keeps redraw requests in two flags, one for idle motion and one for all else; taking a request
 * clears its flag.
 */
#include "Kiln/engine/Redraw.h"

#include <utility>

namespace Kiln {

namespace {
// True, so the first take needs no request.
bool isAsked = true;
bool isAskedByIdleMotion = false;
int idleMotions = 0;
} // namespace

void AskForRedraw() { (idleMotions ? isAskedByIdleMotion : isAsked) = true; }

bool TakeRedrawRequest() { return std::exchange(isAsked, false); }

IdleMotion::IdleMotion() { ++idleMotions; }

IdleMotion::~IdleMotion() { --idleMotions; }

bool TakeIdleRedrawRequest() { return std::exchange(isAskedByIdleMotion, false); }

} // namespace Kiln
