/*
 * Writes the collected text once: Dispose empties it first, so the destructor's later call finds
 * nothing to write.
 */
#include "ORBSDK.Core/LogBuilder.h"

#include <utility>

namespace Quorvel {

void LogBuilder::Dispose() {
    const std::string text = std::exchange(_text, {});
    if (text.empty()) return;
    if (_type == MessageType::Info) return OrbLogger::Log(text);
    _type == MessageType::Warning ? OrbLogger::LogWarning(text) : OrbLogger::LogError(text);
}

} // namespace Quorvel
