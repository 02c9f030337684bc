#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace Kiln {

// Stores small values by key in a text file, with a line such as "Language" = "German" for each. A value is
// an int, a float or a text. Reading it as another type returns the fallback.
class PreferencesStore {
public:
    // Reads the file. A damaged one is set aside, and the store starts empty.
    explicit PreferencesStore(std::string path);

    int GetInt(std::string_view key, int fallback = 0) const { return Get(key, fallback); }
    float GetFloat(std::string_view key, float fallback = 0) const { return Get(key, fallback); }
    std::string GetString(std::string_view key, std::string fallback = "") const {
        return Get(key, std::move(fallback));
    }
    void SetInt(const std::string& key, int value) { Set(key, value); }
    void SetFloat(const std::string& key, float value) { Set(key, value); }
    void SetString(const std::string& key, std::string value) { Set(key, std::move(value)); }
    bool HasKey(std::string_view key) const { return _values.contains(key); }
    bool IsEmpty() const { return _values.empty(); }
    void DeleteKey(std::string_view key);
    void DeleteAll();

    // Writes the file if anything has changed. An error is logged, and the next call tries again.
    void Save();

private:
    using Value = std::variant<int, float, std::string>;

    template <class T> T Get(std::string_view key, T fallback) const {
        const auto found = _values.find(key);
        const T* value = found == _values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : std::move(fallback);
    }
    void Load();
    void Set(const std::string& key, Value value);

    std::string _path;
    std::map<std::string, Value, std::less<>> _values;
    bool _hasChanged = false;
};

} // namespace Kiln
