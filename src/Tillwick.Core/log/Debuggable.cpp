/*
 * Builds and writes the log lines behind the templates of the header. The templates pass a name
 * such as " Foo (42" with its bracket still open, and the functions here put the time before it
 * and close it with "): ". FormatLineTMP only returns its line, which WriteTMP then writes without
 * adding anything.
 */
#include "Tillwick.Core/log/Debuggable.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Debuggable {

namespace {

// Always the device's time, even if the game uses another clock.
std::string TimeStamp() {
    return Kiln::Clock(Kiln::TimeSource::System()).LocalNow().ToString("dd.MM HH:mm:ss.fff");
}

} // namespace

void WriteLine(const std::string& name, std::string_view line) {
    Kiln::WriteLog(Kiln::LogLevel::Information, TimeStamp() + name + "): " + std::string(line));
}

std::string ExceptionText(const std::exception_ptr& exception) { return Kiln::ErrorText(exception); }

std::string FormatLineTMP(const std::string& name, std::string_view line) {
    return std::to_string(Kiln::Engine::Current().clock.FrameCount()) + " " + std::string(79, '-') + " " +
           TimeStamp() + name + "): " + std::string(line);
}

void WriteTMP(std::string_view formatted) { Kiln::WriteLog(Kiln::LogLevel::Information, formatted); }

std::string path(const Kiln::SceneObject& object, std::string_view leaf) {
    std::string result = object.Name();
    // Walks upwards and puts each parent in front, so "C" under "B" under "A" becomes "A.B.C".
    for (const auto* parent = object.Parent(); parent; parent = parent->Parent())
        result = parent->Name() + "." + result;
    if (!leaf.empty()) result += "." + std::string(leaf);
    return result;
}

} // namespace Quorvel::Debuggable
