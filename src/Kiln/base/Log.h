#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Kiln {

enum class LogLevel { Information, Warning, Error, Exception, Assertion };

struct LogEntry {
    LogLevel level;
    std::string text;
};

// Writes one entry to the log: to every open LogSink, or to standard error when there is none.
// It never throws.
void WriteLog(LogLevel level, std::string_view text);

// Writes an error that was caught and can't go anywhere else.
void LogError(std::string_view where, const std::exception_ptr& error);

// Runs what must not hold up its caller: an error is logged.
template <class F> void RunSafely(std::string_view where, F action) {
    try {
        action();
    } catch (...) {
        LogError(where, std::current_exception());
    }
}

// Takes every log entry as long as it lives, instead of standard error. Tests read the entries.
class LogSink {
public:
    LogSink();
    explicit LogSink(std::function<void(const LogEntry&)> write);
    ~LogSink();
    LogSink(const LogSink&) = delete;
    LogSink& operator=(const LogSink&) = delete;

    const std::vector<LogEntry>& Entries() const { return _entries; }
    // Whether an entry of this level holds the text.
    bool Has(LogLevel level, std::string_view text) const;

private:
    friend void WriteLog(LogLevel level, std::string_view text);

    std::function<void(const LogEntry&)> _write;
    std::vector<LogEntry> _entries;
};

} // namespace Kiln
