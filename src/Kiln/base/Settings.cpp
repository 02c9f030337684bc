/*
 * Looks a setting up in the environment first, then in a map that the constructor takes from
 * another Settings and overlays with the lines of the file.
 */
#include "Kiln/base/Settings.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"

#include <cstdlib>
#include <filesystem>

namespace Kiln {

Settings::Settings(std::string path, Settings others)
    : _path(std::move(path)), _values(std::move(others._values)) {
    if (!std::filesystem::exists(_path)) return;
    int number = 0;
    for (const auto& line : Split(ReadFile(_path), '\n')) {
        ++number;
        const auto text = Trim(line);
        if (text.empty() || text.starts_with('#')) continue;
        // Only the first "=" separates, so a value may contain more of them. The warning below
        // gives the number of the line but not its text, which may hold a secret.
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

std::string Settings::Text(std::string_view name) const {
    if (const auto value = Find(name)) return *value;
    const auto place = _path.empty() ? std::string("the settings given by the program") : _path;
    throw KeyError("The setting \"" + std::string(name) + "\" is missing in " + place + ".");
}

std::string Settings::Text(std::string_view name, std::string_view fallback) const {
    return Find(name).value_or(std::string(fallback));
}

std::optional<std::string> Settings::Find(std::string_view name) const {
    // Without a path the environment is ignored, so settings given by the program don't depend on
    // the machine. The copy of the name adds the null character at the end that getenv needs.
    const char* variable = _path.empty() ? nullptr : std::getenv(std::string(name).c_str());
    if (variable) return variable;
    const auto found = _values.find(name);
    return found == _values.end() ? std::nullopt : std::optional(found->second);
}

} // namespace Kiln
