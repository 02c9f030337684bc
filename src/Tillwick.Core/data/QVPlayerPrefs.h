/*
 * Passes each call of IPlayerPrefs on to a PreferencesStore with the same arguments, and keeps no
 * values itself. Code that works with the interface therefore sees at once what others change in
 * the same store.
 */
#pragma once

#include "Kiln/base/PreferencesStore.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"

namespace Quorvel {

// The preferences as the game's services see them. Their file is also written when the game pauses or quits.
class QVPlayerPrefs final : public IPlayerPrefs {
public:
    // The store isn't owned, and must outlive this object.
    explicit QVPlayerPrefs(Kiln::PreferencesStore& store) : _store(store) {}

    int GetInt(const std::string& key, int defaultValue) const override {
        return _store.GetInt(key, defaultValue);
    }
    // Like the other setters, this doesn't call Save, so the caller decides when to write.
    void SetInt(const std::string& key, int value) override { _store.SetInt(key, value); }
    std::string GetString(const std::string& key, const std::string& defaultValue) const override {
        return _store.GetString(key, defaultValue);
    }
    void SetString(const std::string& key, const std::string& value) override {
        _store.SetString(key, value);
    }
    float GetFloat(const std::string& key, float defaultValue) const override {
        return _store.GetFloat(key, defaultValue);
    }
    void SetFloat(const std::string& key, float value) override { _store.SetFloat(key, value); }
    bool HasKey(const std::string& key) const override { return _store.HasKey(key); }
    void DeleteKey(const std::string& key) override { _store.DeleteKey(key); }
    void DeleteAll() override { _store.DeleteAll(); }
    void Save() override { _store.Save(); }

private:
    // A reference stays bound to its first store, so this object can't be switched to another one.
    Kiln::PreferencesStore& _store;
};

} // namespace Quorvel
