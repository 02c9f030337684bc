#pragma once

#include <string>

namespace Quorvel {

// Small values that outlive the game and don't belong in the save: flags, counters and times by key. Whoever
// must not lose a value to a crash calls Save right after setting it.
class IPlayerPrefs {
public:
    virtual ~IPlayerPrefs() = default;

    virtual int GetInt(const std::string& key, int defaultValue) const = 0;
    virtual void SetInt(const std::string& key, int value) = 0;
    virtual std::string GetString(const std::string& key, const std::string& defaultValue) const = 0;
    virtual void SetString(const std::string& key, const std::string& value) = 0;
    virtual float GetFloat(const std::string& key, float defaultValue) const = 0;
    virtual void SetFloat(const std::string& key, float value) = 0;
    virtual bool HasKey(const std::string& key) const = 0;
    virtual void DeleteKey(const std::string& key) = 0;
    virtual void DeleteAll() = 0;
    virtual void Save() = 0;
};

} // namespace Quorvel
