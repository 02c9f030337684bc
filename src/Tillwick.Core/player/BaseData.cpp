/*
 * Sets up a new player with two separate ids, and with the install and first session at the same
 * tick.
 */
#include "Tillwick.Core/player/BaseData.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Random.h"

namespace Quorvel {

BaseData::BaseData(std::int64_t nowTicks)
    : playerId(Kiln::NewGuid()), originatorId(Kiln::NewGuid()), LastSessionStart(nowTicks),
      InstallTime(nowTicks), DeviceName(Kiln::ApplicationFacts::Current().deviceName) {}

} // namespace Quorvel
