#pragma once

#include "ORBSDK.Core/OrbLogger.h"

namespace Quorvel {

// A log entry that is built piece by piece and written at the end of the block, unless it is empty:
//
//     LogBuilder warning = LogBuilder::Warning();
//     for (...) warning.AppendLine("missing: " + name);
class LogBuilder {
public:
    enum class MessageType { Info, Warning, Error };

    static LogBuilder Info() { return LogBuilder(MessageType::Info); }
    static LogBuilder Warning() { return LogBuilder(MessageType::Warning); }
    static LogBuilder Error() { return LogBuilder(MessageType::Error); }
    ~LogBuilder() { Dispose(); }
    LogBuilder(const LogBuilder&) = delete;
    LogBuilder& operator=(const LogBuilder&) = delete;

    LogBuilder& Append(std::string_view text) { return _text += text, *this; }
    LogBuilder& AppendLine(std::string_view line) { return Append(_text.empty() ? "" : "\n").Append(line); }
    // Writes the entry now.
    void Dispose();

private:
    explicit LogBuilder(MessageType type) : _type(type) {}

    MessageType _type;
    std::string _text;
};

} // namespace Quorvel
