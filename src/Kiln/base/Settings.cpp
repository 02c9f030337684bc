#include "Kiln/base/Settings.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"

#include <filesystem>

namespace Kiln {

Settings::Settings(std::string path) : _path(std::move(path)) {
    if (!std::filesystem::exists(_path)) return;
    int number = 0;
    for (const auto& line : Split(ReadFile(_path), '\n')) {
        ++number;
        const auto text = Trim(line);
        if (text.empty() || text.starts_with('#')) continue;
        const auto equals = text.find('=');
        const auto name = Trim(text.substr(0, equals));
        if (equals != text.npos && !name.empty())
            Set(std::string(name), std::string(Trim(text.substr(equals + 1))));
        else
            WriteLog(LogLevel::Warning,
                     _path + ", line " + std::to_string(number) + ": not \"Name = value\".");
    }
}

std::string Settings::DefaultPath() { return SettingsFolder() + "/settings.conf"; }

const std::string& Settings::Text(std::string_view name) const {
    const auto found = _values.find(name);
    if (found != _values.end()) return found->second;
    const auto place = _path.empty() ? std::string("the settings given by the program") : _path;
    throw KeyError("The setting \"" + std::string(name) + "\" is missing in " + place + ".");
}

std::string Settings::Text(std::string_view name, std::string_view fallback) const {
    const auto found = _values.find(name);
    return found == _values.end() ? std::string(fallback) : found->second;
}

} // namespace Kiln
