#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Kiln {

// Settings outside the source, such as keys, hosts and ids, from a text file with a line "Name = value" for
// each. Lines that begin with "#" are comments. An environment variable of that name has priority. Values may
// be secret: they never appear in logs or errors.
class Settings {
public:
    // Without a file; tests set what they need.
    Settings() = default;
    // A missing file counts as empty. Settings that it lacks are taken from "others".
    explicit Settings(std::string path, Settings others = {});

    // "settings.conf" in the player's settings folder.
    static std::string DefaultPath();

    // The value of that name; a missing one raises a KeyError that says where to set it.
    std::string Text(std::string_view name) const;
    std::string Text(std::string_view name, std::string_view fallback) const;
    void Set(const std::string& name, std::string value) { _values.insert_or_assign(name, std::move(value)); }

private:
    std::optional<std::string> Find(std::string_view name) const;

    std::string _path;
    std::map<std::string, std::string, std::less<>> _values;
};

} // namespace Kiln
