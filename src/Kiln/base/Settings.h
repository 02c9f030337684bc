#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Kiln {

// Keys, hosts and ids that are no part of the source, from a text file with a line "Name = value" for each
// and comments after "#". A variable of the environment with that name comes first. Values may be secret:
// they are never written to the log, nor into errors.
class Settings {
public:
    // Without a file; tests set what they need.
    Settings() = default;
    // A missing file is the same as an empty one. What it leaves open is taken from others.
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
