#pragma once

#include "Kiln/base/Format.h"

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// The game's log. Lines of Log also go to the crash reports, to show what led to a crash. A message is any
// value that can be converted to text. Functions with "Format" put their values in place of "{0}" and so on.
namespace Quorvel::Debug {

using Text = Kiln::FormatValue;

// Receives every line of Log once the crash reports are ready.
inline std::function<void(const std::string&)> CrashlyticsLogger;

void Log(const Text& message);
void LogColored(const Text& message, std::string_view colorTag);
inline void LogBlue(const Text& message) { LogColored(message, "#00FFFF"); }
inline void LogRed(const Text& message) { LogColored(message, "red"); }
inline void LogGreen(const Text& message) { LogColored(message, "#00FF00"); }
inline void LogYellow(const Text& message) { LogColored(message, "yellow"); }

void LogWarning(const Text& message);
void LogError(const Text& message);
void LogException(const std::exception& exception);
void LogException(const std::exception_ptr& exception);
// For a problem that may recur: logs an error the first time, and a warning after that.
void LogRecurring(const std::string& message);

// Puts the values into the format. Returns an invalid format unchanged, because a bad message must not stop
// its caller.
std::string FormatTexts(std::string_view format, const std::vector<Text>& args);
template <class... Args> std::string FormatMessage(std::string_view format, const Args&... args) {
    return FormatTexts(format, {Text(args)...});
}

template <class... Args> void LogFormat(std::string_view format, const Args&... args) {
    Log(FormatMessage(format, args...));
}
template <class... Args>
void LogColoredFormat(std::string_view colorTag, std::string_view format, const Args&... args) {
    LogColored(FormatMessage(format, args...), colorTag);
}
template <class... Args> void LogBlueFormat(std::string_view format, const Args&... args) {
    LogBlue(FormatMessage(format, args...));
}
template <class... Args> void LogRedFormat(std::string_view format, const Args&... args) {
    LogRed(FormatMessage(format, args...));
}
template <class... Args> void LogGreenFormat(std::string_view format, const Args&... args) {
    LogGreen(FormatMessage(format, args...));
}
template <class... Args> void LogYellowFormat(std::string_view format, const Args&... args) {
    LogYellow(FormatMessage(format, args...));
}
template <class... Args> void LogWarningFormat(std::string_view format, const Args&... args) {
    LogWarning(FormatMessage(format, args...));
}
template <class... Args> void LogErrorFormat(std::string_view format, const Args&... args) {
    LogError(FormatMessage(format, args...));
}

} // namespace Quorvel::Debug
