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

// Logs a caught error that can't be passed on.
void LogError(std::string_view where, const std::exception_ptr& error);

// Runs the action, and logs an error instead of throwing it.
template <class F> void RunSafely(std::string_view where, F action) {
    try {
        action();
    } catch (...) {
        LogError(where, std::current_exception());
    }
}

// Receives every log entry while it exists, in place of standard error. Tests read the entries.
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
