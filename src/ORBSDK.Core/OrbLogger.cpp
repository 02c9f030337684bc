#include "ORBSDK.Core/OrbLogger.h"

#include "Kiln/base/Log.h"

namespace Quorvel::OrbLogger {

void Log(const Debug::Text& message) { Kiln::WriteLog(Kiln::LogLevel::Information, message.Text()); }

} // namespace Quorvel::OrbLogger
