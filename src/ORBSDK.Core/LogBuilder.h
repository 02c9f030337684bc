#pragma once

#include "ORBSDK.Core/OrbLogger.h"

#include <string>
#include <string_view>

namespace Quorvel {

enum class MessageType { Info, Warning, Error };

// One entry of the log that is put together over a block of code. It is written when the block ends, also by
// an error; an entry without text is not.
class LogBuilder {
public:
    explicit LogBuilder(MessageType type) : _type(type) {}
    static LogBuilder Info() { return LogBuilder(MessageType::Info); }
    static LogBuilder Warning() { return LogBuilder(MessageType::Warning); }
    static LogBuilder Error() { return LogBuilder(MessageType::Error); }
    LogBuilder(const LogBuilder&) = delete;
    LogBuilder& operator=(const LogBuilder&) = delete;
    ~LogBuilder() {
        if (_text.empty()) return;
        if (_type == MessageType::Info) OrbLogger::Log(_text);
        if (_type == MessageType::Warning) OrbLogger::LogWarning(_text);
        if (_type == MessageType::Error) OrbLogger::LogError(_text);
    }

    void Append(std::string_view text) { _text += text; }
    void AppendLine(std::string_view line) { (_text += line) += '\n'; }

private:
    MessageType _type;
    std::string _text;
};

} // namespace Quorvel
