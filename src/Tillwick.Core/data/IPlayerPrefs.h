#pragma once

#include <string>

namespace Quorvel {

// Small values by key that outlive the game but don't belong in the save, such as flags and counters. Call
// Save after setting a value that must survive a crash.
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
