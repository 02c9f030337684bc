/*
 * Turns messages into text and writes each to Kiln's log at the level of its function. Log also
 * hands its line to CrashlyticsLogger, and LogColored does so through Log, color tags included.
 * Warnings, errors and exceptions skip that hook.
 */
#include "Tillwick.Core/log/Debug.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/log/NonFatalException.h"

#include <set>

namespace Quorvel::Debug {

void Log(const Text& message) {
    const auto text = message.Text();
    Kiln::WriteLog(Kiln::LogLevel::Information, text);
    // Calling an empty std::function throws, so the hook is tested first.
    if (CrashlyticsLogger) CrashlyticsLogger(text);
}

void LogColored(const Text& message, std::string_view colorTag) {
    Log("<color=" + std::string(colorTag) + ">" + message.Text() + "</color>");
}

void LogWarning(const Text& message) { Kiln::WriteLog(Kiln::LogLevel::Warning, message.Text()); }

void LogError(const Text& message) { Kiln::WriteLog(Kiln::LogLevel::Error, message.Text()); }

void LogException(const std::exception& exception) {
    Kiln::WriteLog(Kiln::LogLevel::Exception, Kiln::ErrorText(exception));
}

void LogException(const std::exception_ptr& exception) {
    Kiln::WriteLog(Kiln::LogLevel::Exception, Kiln::ErrorText(exception));
}

void LogRecurring(const std::string& message) {
    static std::set<std::string> known;
    // insert reports true only for a text that is new in this run: "A", "B", "A" gives exception,
    // exception, warning.
    if (known.insert(message).second) return LogException(NonFatalException(message));
    LogWarning(message);
}

std::string FormatTexts(std::string_view format, const std::vector<Text>& args) {
    try {
        return Kiln::Format(format, args);
    } catch (const Kiln::FormatError&) {
        return std::string(format);
    }
}

} // namespace Quorvel::Debug
