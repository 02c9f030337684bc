/*
 * Keeps the values in a sorted map, and the file as a text copy of it. The constructor loads the
 * file, the setters change only the map and mark it as changed, and Save writes the whole map
 * back. What Quoted and ValueText write, TakeQuoted and ReadValue have to read back with the same
 * type and content, so a change to one side needs a change to the other.
 */
#include "Kiln/base/PreferencesStore.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/Text.h"

#include <cmath>
#include <filesystem>
#include <fmt/format.h>

namespace Kiln {

namespace {

// Escapes line breaks too, so that a value stays on one line.
std::string Quoted(std::string_view text) {
    std::string quoted = "\"";
    for (const char c : text) {
        if (c == '\n')
            quoted += "\\n";
        else if (c == '\r')
            quoted += "\\r";
        else if (c == '"' || c == '\\')
            quoted += {'\\', c};
        else
            quoted += c;
    }
    return quoted + '"';
}

// Removes a quoted text from the line, and returns it unquoted.
std::string TakeQuoted(std::string_view& line) {
    std::string text;
    if (!line.starts_with('"')) throw FormatError("A quote is missing.");
    for (std::size_t i = 1; i < line.size(); ++i) {
        if (line[i] == '"') {
            line.remove_prefix(i + 1);
            return text;
        }
        // Steps over the backslash to the character after it. If the line ends there, the loop
        // ends too, and the closing quote is reported as missing.
        const bool isEscaped = line[i] == '\\' && ++i < line.size();
        if (i < line.size())
            text += !isEscaped ? line[i] : line[i] == 'n' ? '\n' : line[i] == 'r' ? '\r' : line[i];
    }
    throw FormatError("A closing quote is missing.");
}

std::string ValueText(int value) { return std::to_string(value); }

// Writes enough digits to read the same number back, and marks it as a float by "." or "e".
std::string ValueText(float value) {
    // fmt would write "inf" or "nan", which Parse<float> rejects; NumberText writes the words that
    // it accepts.
    if (!std::isfinite(value)) return NumberText(value);
    const auto text = fmt::format("{}", value);
    // fmt writes 3.0f as "3", which ReadValue would take for an int.
    return text.find_first_of(".e") == text.npos ? text + ".0" : text;
}

std::string ValueText(const std::string& value) { return Quoted(value); }

std::variant<int, float, std::string> ReadValue(std::string_view text) {
    if (text.starts_with('"')) {
        const auto value = TakeQuoted(text);
        if (!text.empty()) throw FormatError("There is something after the closing quote.");
        return value;
    }
    if (const auto number = TryParse<int>(text)) return *number;
    return Parse<float>(text);
}

} // namespace

PreferencesStore::PreferencesStore(std::string path) : _path(std::move(path)) {
    if (!std::filesystem::exists(_path)) return;
    try {
        Load();
    } catch (const Error& error) {
        // Drops what was read before the damaged line, so that half a file is never used.
        _values.clear();
        SetAsideDamaged(_path, error.what());
    }
}

void PreferencesStore::Load() {
    int number = 0;
    for (const auto& line : Split(ReadFile(_path), '\n')) {
        ++number;
        std::string_view rest = Trim(line);
        if (rest.empty()) continue;
        try {
            const auto key = TakeQuoted(rest);
            rest = Trim(rest);
            if (!rest.starts_with('=')) throw FormatError("\"=\" is missing.");
            // Goes straight to the map and not through Set, so loading doesn't count as a change.
            // If a key occurs twice, the last line wins.
            _values.insert_or_assign(key, ReadValue(Trim(rest.substr(1))));
        } catch (const Error& error) {
            throw FormatError(fmt::format("Line {}: {}", number, error.what()));
        }
    }
}

void PreferencesStore::Set(const std::string& key, Value value) {
    _values.insert_or_assign(key, std::move(value));
    _hasChanged = true;
}

void PreferencesStore::DeleteKey(std::string_view key) {
    const auto found = _values.find(key);
    // Nothing was removed, so this alone gives Save no reason to write.
    if (found == _values.end()) return;
    _values.erase(found);
    _hasChanged = true;
}

void PreferencesStore::DeleteAll() {
    _values.clear();
    _hasChanged = true;
}

void PreferencesStore::Save() {
    if (!_hasChanged) return;
    std::string content;
    for (const auto& [key, value] : _values)
        content += Quoted(key) + " = " + std::visit([](const auto& v) { return ValueText(v); }, value) + "\n";
    RunSafely("saving the preferences", [&] {
        WriteFileWhole(_path, content);
        // Reached only if the write didn't throw; otherwise the mark stays, and the next Save
        // writes again.
        _hasChanged = false;
    });
}

} // namespace Kiln
