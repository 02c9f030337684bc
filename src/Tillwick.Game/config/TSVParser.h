#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/config/StringCache.h"
#include "Tillwick.Game/config/TSVTable.h"

#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

namespace Quorvel::Tillwick {

// Reads the game's tables and caches the results, so that each table is read once:
//
//     const auto crops = TSVParser::parser().ParseEventResource<Crops>(location, "crops", ReadCrops);
//
// Each call returns a copy. For a shared result, the reader returns a std::shared_ptr or Kiln::Dictionary.
class TSVParser {
public:
    explicit TSVParser(const Kiln::Settings& settings) : configCache(settings) {}

    // The program's only parser. Start must be called first, with settings that have the tables' keys.
    static TSVParser& parser();
    static void Start(const Kiln::Settings& settings);

    // Returns what transform makes of the table's rows. The name is a path such as "events/available".
    template <class T, class Transform> T ParseResource(const std::string& name, Transform transform);
    template <class T, class Transform>
    T ParseResource(const std::string& name, Transform transform, const std::string& cacheKey);

    // The same for a location: "main", or an event's type or id. An event without a table of its own uses
    // that of its type, or else the main farm's. Results are shared, so transform must not depend on the
    // location.
    template <class T, class Transform>
    T ParseEventResource(const std::string& location, const std::string& name, Transform transform);

    // Cells are separated by tabs, and trimmed. One that begins with a quote ends at the next quote.
    static TSVTable parse(std::string_view text);
    const std::string& loadResource(const std::string& name);
    TSVTable parseResource(const std::string& name) { return parse(loadResource(name)); }
    bool HasResource(const std::string& name) const { return configCache.Exists("Config/" + name); }

    // Sends the reason when a table can't be used, such as one that somebody has edited.
    const Kiln::Subject<std::string> Broken;
    // Until the subscription ends, unusable tables are only logged, because the caller can do without them.
    [[nodiscard]] Kiln::Subscription TolerateFaults();
    // To be called in a catch block: reports the exception as a fault of this table. For code that converts
    // the table's rows later.
    void ReportCaughtFault(const std::string& name) const;

    // The name of a location's own table.
    static std::string LocationizedPath(const std::string& type, const std::string& fileName);

    // Forgets all results, and the texts that have arrived from the backend.
    void EmptyCache();
    // Forgets one result, so that its table is read again.
    void Remove(const std::string& cacheKey) { _cache.erase(cacheKey); }

private:
    // Reads the table. If a stored one can't be used, the shipped one takes its place.
    template <class T, class Transform> T Read(const std::string& name, Transform transform);
    std::string TableOf(const std::string& location, const std::string& name) const;
    template <class T> T Cached(const std::any& value, const std::string& name, const std::string& key) const;
    [[noreturn]] void FailWithType(const std::type_info& cached, const std::type_info& expected,
                                   const std::string& name, const std::string& key) const;

    // Holds a std::shared_ptr to each result, because a std::any can't hold a Dictionary.
    std::map<std::string, std::any> _cache;
    bool _toleratesFaults = false;
    StringCache configCache;
};

template <class T, class Transform> T TSVParser::ParseResource(const std::string& name, Transform transform) {
    return ParseResource<T>(name, transform, name);
}

template <class T, class Transform>
T TSVParser::ParseResource(const std::string& name, Transform transform, const std::string& cacheKey) {
    if (const auto found = _cache.find(cacheKey); found != _cache.end())
        return Cached<T>(found->second, name, cacheKey);
    try {
        T result = Read<T>(name, transform);
        _cache[cacheKey] = std::make_shared<T>(result);
        return result;
    } catch (...) {
        Debuggable::debug(*this, "Exception while parsing input: " + name, std::current_exception());
        ReportCaughtFault(name);
        throw;
    }
}

template <class T, class Transform> T TSVParser::Read(const std::string& name, Transform transform) {
    try {
        return transform(parseResource(name));
    } catch (const std::exception& error) {
        if (!configCache.SetAsideStored("Config/" + name, error.what())) throw;
        return transform(parseResource(name));
    }
}

template <class T, class Transform>
T TSVParser::ParseEventResource(const std::string& location, const std::string& name, Transform transform) {
    const std::string path = LocationizedPath(location, name);
    if (path == name) return ParseResource<T>(name, transform);
    if (const auto found = _cache.find(path); found != _cache.end())
        return Cached<T>(found->second, name, path);
    try {
        T result = ParseResource<T>(TableOf(location, name), transform);
        _cache[path] = std::make_shared<T>(result);
        return result;
    } catch (...) {
        Debuggable::debug(*this,
                          "Exception while parsing input for event: " + location + ", resource: " + name,
                          std::current_exception());
        throw;
    }
}

template <class T>
T TSVParser::Cached(const std::any& value, const std::string& name, const std::string& key) const {
    if (const auto* result = std::any_cast<std::shared_ptr<T>>(&value)) return **result;
    FailWithType(value.type(), typeid(std::shared_ptr<T>), name, key);
}

} // namespace Quorvel::Tillwick
