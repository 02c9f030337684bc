#include "Kiln/base/Log.h"

#include "Kiln/base/Error.h"

#include <algorithm>
#include <cstdio>
#include <mutex>

namespace Kiln {

namespace {

std::recursive_mutex logMutex; // helper threads log too
std::vector<LogSink*> sinks;

const char* LevelText(LogLevel level) {
    switch (level) {
    case LogLevel::Information:
        return "info";
    case LogLevel::Warning:
        return "warning";
    case LogLevel::Error:
        return "error";
    case LogLevel::Exception:
        return "exception";
    case LogLevel::Assertion:
        return "assertion";
    }
    return "?";
}

} // namespace

void WriteLog(LogLevel level, std::string_view text) {
    const std::scoped_lock lock(logMutex);
    if (sinks.empty()) {
        std::fprintf(stderr, "%s: %.*s\n", LevelText(level), static_cast<int>(text.size()), text.data());
        return;
    }
    const LogEntry entry{level, std::string(text)};
    for (LogSink* sink : sinks)
        sink->_write ? sink->_write(entry) : sink->_entries.push_back(entry);
}

void LogError(std::string_view where, const std::exception_ptr& error) {
    WriteLog(LogLevel::Exception, std::string(where) + ": " + ErrorText(error));
}

LogSink::LogSink() : LogSink(nullptr) {}

LogSink::LogSink(std::function<void(const LogEntry&)> write) : _write(std::move(write)) {
    const std::scoped_lock lock(logMutex);
    sinks.push_back(this);
}

LogSink::~LogSink() {
    const std::scoped_lock lock(logMutex);
    std::erase(sinks, this);
}

bool LogSink::Has(LogLevel level, std::string_view text) const {
    return std::ranges::any_of(_entries, [&](const LogEntry& entry) {
        return entry.level == level && entry.text.find(text) != std::string::npos;
    });
}

} // namespace Kiln
