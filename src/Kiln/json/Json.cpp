/*
 * Holds a JSON value as one variant and prints it as standard JSON or in the notation of saves;
 * reading is left to JsonReader. Printing goes down the tree through PrintTo, which appends to a
 * single string and hands the same Form to every child. Asking for a value of the wrong kind gives
 * an empty, zero or false result, but adding to the wrong kind throws.
 */
#include "Kiln/json/Json.h"

#include "Kiln/base/Error.h"
#include "Kiln/json/ExactNumber.h"
#include "Kiln/json/JsonReader.h"

#include <algorithm>
#include <cmath>

namespace Kiln {

namespace {

void PrintText(std::string_view text, std::string& out) {
    // The two strings belong together by position: the line feed is at index 4 in the first, and
    // its letter n at index 4 in the second.
    constexpr std::string_view characters = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt";
    out += '"';
    for (const char c : text) {
        // Without the cast, bytes of UTF-8 above 127 could be negative and pass for control
        // characters. They are written unchanged.
        if (static_cast<unsigned char>(c) >= ' ' && c != '"' && c != '\\') {
            out += c;
        } else if (const auto found = characters.find(c); found != std::string_view::npos) {
            out += '\\';
            out += letters[found];
        } else {
            out += c < 16 ? "\\u000" : "\\u001";
            out += "0123456789abcdef"[c % 16];
        }
    }
    out += '"';
}

// In saves, only quotes are escaped, by a backslash. Backslashes right before a quote or the end of the text
// are doubled, so that the reader doesn't take them for an escape.
void PrintSavedText(std::string_view text, std::string& out) {
    out += '"';
    while (true) {
        const auto quote = text.find('"');
        const auto piece = text.substr(0, quote);
        out += piece;
        out.append(piece.size() - (piece.find_last_not_of('\\') + 1), '\\');
        if (quote == std::string_view::npos) break;
        out += "\\\"";
        text.remove_prefix(quote + 1);
    }
    out += '"';
}

// Writes 10 as 10.0, so that it reads back as a Float.
std::string FloatText(double value) {
    if (!std::isfinite(value)) return "null";
    const std::string text = ExactText(value);
    // A text with an exponent is left alone: 1e+22 reads back as a Float already, and 1e+22.0
    // would be no number.
    return text.find_first_of(".e") == std::string::npos ? text + ".0" : text;
}

// In saves, whole numbers have no fraction. JSON has no infinity and no "not a number": the first is written
// as a number that is too large for every reader, the second as null.
std::string SavedFloatText(double value) {
    if (std::isnan(value)) return "null";
    if (std::isinf(value)) return value > 0 ? "1e999" : "-1e999";
    // Negative zero is written as 0 too, not as -0.
    return value == 0 ? "0" : ExactText(value);
}

} // namespace

Json Json::Parse(std::string_view text) { return JsonReader(text, Form::Standard, unlimitedDepth).Read(); }

Json Json::ParseSave(std::string_view text, int depth) { return JsonReader(text, Form::Save, depth).Read(); }

// Takes the members as they are, in their order and without looking for repeated names.
Json Json::Object(std::vector<Member> members) {
    Json object;
    object._value = std::move(members);
    return object;
}

Json::Json() = default;

Json::Json(Kind kind) {
    switch (kind) {
    case Kind::Null:
        break;
    case Kind::Boolean:
        _value = false;
        break;
    case Kind::Integer:
        _value = std::int64_t(0);
        break;
    case Kind::Float:
        _value = FloatValue();
        break;
    case Kind::String:
        _value = std::string();
        break;
    case Kind::Array:
        _value = std::vector<Json>();
        break;
    case Kind::Object:
        _value = std::vector<Member>();
        break;
    case Kind::Baked:
        // A valid JSON text from the start, so that the value can be printed at once.
        _value = BakedText{"null"};
        break;
    }
}

Json::Json(std::string text) : _value(std::move(text)) {}
Json::Json(std::string_view text) : _value(std::string(text)) {}
Json::Json(const char* text) : _value(std::string(text)) {}
Json::Json(double value) : _value(FloatValue{value, {}}) {}
// Goes through the shortest text, so that 0.1F becomes the double 0.1 and not 0.10000000149011612.
Json::Json(float value) : Json(ReadExact(ExactText(value)).value()) {}

const char* Json::KindName() const {
    // Indexed by the variant, so the names must keep the order of its alternatives.
    constexpr const char* names[] = {"Null",   "Boolean", "Integer", "Float",
                                     "String", "Array",   "Object",  "Baked"};
    return names[_value.index()];
}

const std::string& Json::Text() const {
    // Static, because the caller gets a reference that must outlive the call. Members and Items do
    // the same.
    static const std::string none;
    const auto* text = std::get_if<std::string>(&_value);
    return text ? *text : none;
}

bool Json::Boolean() const {
    const auto* value = std::get_if<bool>(&_value);
    return value && *value;
}

// Doesn't convert: a Float of 2.0 gives 0 here, while Number accepts both kinds.
std::int64_t Json::Integer() const {
    const auto* value = std::get_if<std::int64_t>(&_value);
    return value ? *value : 0;
}

double Json::Number() const {
    const auto* number = std::get_if<FloatValue>(&_value);
    return number ? number->value : static_cast<double>(Integer());
}

const std::vector<Json::Member>& Json::Members() const {
    static const std::vector<Member> none;
    const auto* members = std::get_if<std::vector<Member>>(&_value);
    return members ? *members : none;
}

const std::vector<Json>& Json::Items() const {
    static const std::vector<Json> none;
    const auto* items = std::get_if<std::vector<Json>>(&_value);
    return items ? *items : none;
}

// Searches from the front, so the first of several members with the same name is found. The
// pointer is good only until members are added or removed.
const Json* Json::Find(std::string_view name) const {
    const auto& members = Members();
    const auto found = std::ranges::find(members, name, &Member::name);
    return found == members.end() ? nullptr : &found->value;
}

// Doesn't look for the name: adding it twice makes two members. Set is the way to replace one.
void Json::Add(std::string name, Json value) {
    auto* members = std::get_if<std::vector<Member>>(&_value);
    if (!members) throw InvalidOperationError(std::string("A JSON ") + KindName() + " has no members.");
    members->push_back({std::move(name), std::move(value)});
}

void Json::Set(std::string name, Json value) {
    auto* members = std::get_if<std::vector<Member>>(&_value);
    if (members) {
        const auto found = std::ranges::find(*members, name, &Member::name);
        if (found != members->end()) {
            // The member keeps its place, so the printed order doesn't change.
            found->value = std::move(value);
            return;
        }
    }
    // Also reached if this isn't an object; then Add throws.
    Add(std::move(name), std::move(value));
}

void Json::Remove(std::string name) { // a copy, because the name may be the member's own
    auto* members = std::get_if<std::vector<Member>>(&_value);
    // Removes every member of that name, and does nothing if this isn't an object.
    if (members) std::erase_if(*members, [&name](const Member& member) { return member.name == name; });
}

void Json::Add(Json element) {
    auto* items = std::get_if<std::vector<Json>>(&_value);
    if (!items) throw InvalidOperationError(std::string("A JSON ") + KindName() + " takes no elements.");
    items->push_back(std::move(element));
}

std::string Json::Print(bool withNulls) const {
    std::string out;
    PrintTo(out, withNulls ? Form::Standard : Form::WithoutNulls);
    return out;
}

std::string Json::PrintSave() const {
    std::string out;
    PrintTo(out, Form::Save);
    return out;
}

void Json::PrintTo(std::string& out, Form form) const {
    const auto printText = form == Form::Save ? PrintSavedText : PrintText;
    const char* separator = "";
    switch (GetKind()) {
    case Kind::Null:
        out += "null";
        break;
    case Kind::Boolean:
        out += Boolean() ? "true" : "false";
        break;
    case Kind::Integer:
        out += std::to_string(Integer());
        break;
    case Kind::Float: {
        const auto& [value, text] = std::get<FloatValue>(_value);
        // Only saves use the stored text, which keeps a number's own spelling. A Float made from a
        // double has none and goes through SavedFloatText.
        out += form != Form::Save ? FloatText(value) : text.empty() ? SavedFloatText(value) : text;
        break;
    }
    case Kind::String:
        printText(Text(), out);
        break;
    case Kind::Array:
        out += '[';
        for (const Json& item : Items()) {
            out += separator;
            separator = ",";
            item.PrintTo(out, form);
        }
        out += ']';
        break;
    case Kind::Object:
        out += '{';
        for (const Member& member : Members()) {
            // Skipped before the separator is written, so no comma is left over: {"a":null,"b":1}
            // becomes {"b":1}. Nulls in arrays are kept, since leaving them out would shift the
            // other elements.
            if (form == Form::WithoutNulls && member.value.Is(Kind::Null)) continue;
            out += separator;
            separator = ",";
            printText(member.name, out);
            out += ':';
            member.value.PrintTo(out, form);
        }
        out += '}';
        break;
    case Kind::Baked:
        // Copied as it stands, whatever the form: nulls inside it stay, and its texts aren't
        // escaped again.
        out += std::get<BakedText>(_value).json;
        break;
    }
}

bool operator==(const Json& a, const Json& b) {
    // Values of different kinds are never equal, so the Integer 1 differs from the Float 1.0.
    // Arrays are compared in order.
    if (!a.Is(Json::Kind::Object) || !b.Is(Json::Kind::Object)) return a._value == b._value;
    // Objects are equal whatever the order of their members: each is looked up by name in the
    // other object.
    return a.Members().size() == b.Members().size() &&
           std::ranges::all_of(a.Members(), [&](const Json::Member& member) {
               const Json* other = b.Find(member.name);
               return other && *other == member.value;
           });
}

} // namespace Kiln
