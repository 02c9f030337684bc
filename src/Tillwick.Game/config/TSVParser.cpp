/*
 * Splits tab-separated text into rows, finds the table that applies to a location, and reports
 * tables that can't be used. The templates in the header load text through loadResource, parse it,
 * and keep the converted result by key. Start has to come before parser, which throws otherwise.
 */
#include "Tillwick.Game/config/TSVParser.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"
#include "Kiln/base/TypeName.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/MainArguments.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

namespace {

std::unique_ptr<TSVParser> instance;

// Removes and returns the first field. The separator after it stays.
std::string_view TakeField(std::string_view& text) {
    const bool isQuoted = text.starts_with('"');
    if (isQuoted) text.remove_prefix(1);
    // A quoted field may contain tabs and line breaks. Without a closing quote, find gives npos
    // and min cuts it to the rest of the text.
    const auto end = std::min(isQuoted ? text.find('"') : text.find_first_of("\t\n"), text.size());
    const auto field = text.substr(0, end);
    text.remove_prefix(isQuoted ? std::min(end + 1, text.size()) : end);
    return field;
}

} // namespace

TSVParser& TSVParser::parser() {
    if (!instance) throw Kiln::InvalidOperationError("A table is read before TSVParser::Start.");
    return *instance;
}

// A second call replaces the parser along with its cached results, and references from earlier
// calls of parser dangle.
void TSVParser::Start(const Kiln::Settings& settings) { instance = std::make_unique<TSVParser>(settings); }

TSVTable TSVParser::parse(std::string_view text) {
    TSVTable rows;
    TSVRow row;
    while (!text.empty()) {
        row.emplace_back(Kiln::Trim(TakeField(text)));
        // The end of the text counts as a line break, so the last row is kept without one.
        const char separator = text.empty() ? '\n' : text.front();
        if (!text.empty()) text.remove_prefix(1);
        // The loop would stop before the empty cell after a final tab: "a\t" must give two cells,
        // "a" and "".
        if (separator == '\t' && text.empty()) row.emplace_back();
        if (separator == '\n' || text.empty()) rows.push_back(std::exchange(row, {}));
    }
    return rows;
}

const std::string& TSVParser::loadResource(const std::string& name) {
    try {
        return configCache.Get("Config/" + name);
    } catch (...) {
        // Has to stay inside the catch block, because the message is taken from the current
        // exception.
        ReportCaughtFault(name);
        throw;
    }
}

// Puts back the earlier value rather than false, so an inner scope that ends leaves an outer one
// tolerant. Nested scopes must therefore end in reverse order, and before the parser is destroyed.
Kiln::Subscription TSVParser::TolerateFaults() {
    return Kiln::Subscription(
        [this, before = std::exchange(_toleratesFaults, true)] { _toleratesFaults = before; });
}

void TSVParser::ReportCaughtFault(const std::string& name) const {
    const std::string fault =
        "The table " + name + ".tsv can't be used: " + Kiln::ErrorMessage(std::current_exception());
    _toleratesFaults ? Debug::LogRecurring(fault) : Broken.Publish(fault);
}

std::string TSVParser::LocationizedPath(const std::string& type, const std::string& fileName) {
    return type == MainArguments::DEFAULT_ID ? fileName : "events/" + type + "/" + fileName;
}

// One event may have a table that others of its type don't.
std::string TSVParser::TableOf(const std::string& location, const std::string& name) const {
    // For "7|harvest" and "crops", this tries events/7|harvest/crops, then events/harvest/crops,
    // then crops. Without a "|", npos + 1 wraps to 0 and the type is the whole location.
    const auto type = location.substr(location.find('|') + 1);
    for (const auto& folder : {location, type})
        if (const auto path = LocationizedPath(folder, name); HasResource(path)) return path;
    return name;
}

void TSVParser::EmptyCache() {
    // Both caches have to go: results left in _cache would still be returned for texts that are
    // gone.
    configCache.Empty();
    _cache.clear();
}

void TSVParser::FailWithType(const std::type_info& cached, const std::type_info& expected,
                             const std::string& name, const std::string& key) const {
    const std::string line = "The cache supports only one type of the same cacheKey. Resource: " + name +
                             " with key: " + key + ". In cache: " + Kiln::ShortTypeName(cached) +
                             ", expecting: " + Kiln::ShortTypeName(expected);
    Debuggable::debug(*this, line);
    // Must not return, since Cached has no value to give after this call.
    throw Kiln::InvalidOperationError(line);
}

} // namespace Quorvel::Tillwick
