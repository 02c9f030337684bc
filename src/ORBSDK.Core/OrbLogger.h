#pragma once

#include "Tillwick.Core/log/Debug.h"

// The log of the services below the game. Its information lines aren't added to crash reports.
namespace Quorvel::OrbLogger {

void Log(const Debug::Text& message);
template <class... Args> void LogFormat(std::string_view format, const Args&... args) {
    Log(Debug::FormatMessage(format, args...));
}
using Debug::LogError;
using Debug::LogErrorFormat;
using Debug::LogException;
using Debug::LogWarning;
using Debug::LogWarningFormat;

// Adds a line to "Logs/SessionLog.txt" in the game's data folder. Each run of the game starts a new file. For
// development.
void LogToEditorSessionFile(std::string_view message);

} // namespace Quorvel::OrbLogger
