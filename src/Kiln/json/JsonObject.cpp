/*
 * Builds, queries, edits and prints JSON values held in one variant, whose active alternative is
 * the type. Parse leaves the reading to JsonObjectReader, which fills the variant directly and
 * uses FromNumberText for numbers. The floating-point constructors take that same path through
 * text, so built and parsed numbers follow the same rules. Getters answer a wrong type with an
 * empty value, while appending to an unsuitable one raises an InvalidOperationError. Print walks
 * the tree recursively and appends to a single string.
 */
#include "Kiln/json/JsonObject.h"

#include "Kiln/base/Error.h"
#include "Kiln/json/ExactNumber.h"
#include "Kiln/json/JsonObjectReader.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Kiln {

namespace {

const std::string noText;

// Texts are written as they are. Only a quote gets a backslash, and backslashes right before a quote or the
// end are doubled, so that the reader can tell them from it.
void PrintText(std::string_view text, std::string& out) {
    out += '"';
    std::size_t backslashes = 0;
    for (const char c : text) {
        // The run before the quote has already been written once, so this doubles it and adds the
        // escape. One backslash and a quote come out as three backslashes and a quote, which the
        // reader turns back.
        if (c == '"') out.append(backslashes + 1, '\\');
        backslashes = c == '\\' ? backslashes + 1 : 0;
        out += c;
    }
    // Without this, a text ending in one backslash would seem to escape the closing quote.
    out.append(backslashes, '\\');
    out += '"';
}

// JSON has no infinity and no "not a number": the first becomes a number that is too large for every reader,
// the second null.
template <class Float> std::string NumberText(Float value) {
    if (std::isinf(value)) return value > 0 ? "1e999" : "-1e999";
    return ExactText(value);
}

} // namespace

JsonObject JsonObject::Parse(std::string_view text, int depth) {
    return JsonObjectReader(text, depth).Read();
}

JsonObject JsonObject::Baked(std::string json) {
    JsonObject result;
    result._value = BakedText{std::move(json)};
    return result;
}

JsonObject::JsonObject() = default;

// The assignments matter even for empty content, since GetType reads the index of the active
// alternative.
JsonObject::JsonObject(Type type) {
    switch (type) {
    case Type::NULL_:
        break;
    case Type::STRING:
        _value = std::string();
        break;
    case Type::NUMBER:
        _value = NumberValue();
        break;
    case Type::OBJECT:
        _value = std::vector<Member>();
        break;
    case Type::ARRAY:
        _value = std::vector<JsonObject>();
        break;
    case Type::BOOL:
        _value = false;
        break;
    case Type::BAKED:
        // An empty text would print as nothing and leave broken JSON around it.
        _value = BakedText{"null"};
        break;
    }
}

JsonObject::JsonObject(std::string text) : _value(std::move(text)) {}
JsonObject::JsonObject(std::string_view text) : _value(std::string(text)) {}
JsonObject::JsonObject(const char* text) : _value(std::string(text)) {}

JsonObject::JsonObject(double value) : JsonObject(FromNumberText(NumberText(value))) {}
JsonObject::JsonObject(float value) : JsonObject(FromNumberText(NumberText(value))) {}

JsonObject JsonObject::FromInteger(std::int64_t value) {
    JsonObject result;
    // Above 2^53 the double may be rounded, but the integer stays exact. The empty text marks the
    // number as whole, and IsInteger and PrintTo rely on that.
    result._value = NumberValue{static_cast<double>(value), value, {}};
    return result;
}

JsonObject JsonObject::FromNumberText(std::string_view text) {
    const char* end = text.data() + text.size();
    NumberValue number;
    const auto whole = std::from_chars(text.data(), end, number.integer);
    // The whole text must be used up: "12" is an integer, but "12.5" stops at the point and
    // "99999999999999999999" overflows, so both go to ReadExact.
    if (whole.ec == std::errc() && whole.ptr == end) {
        number.value = static_cast<double>(number.integer);
    } else {
        const auto value = ReadExact(text);
        // Null is the sign of failure, which the reader checks for and turns into an error.
        if (!value || std::isnan(*value)) return {};
        // Sets the integer back to 0, since from_chars has left 12 there for "12.5". The kept text
        // lets "1.50" print as "1.50" again.
        number = {*value, 0, std::string(text)};
    }
    JsonObject result;
    result._value = std::move(number);
    return result;
}

const char* JsonObject::TypeName(Type type) {
    constexpr const char* names[] = {"NULL", "STRING", "NUMBER", "OBJECT", "ARRAY", "BOOL", "BAKED"};
    // The names must stay in the order of Type.
    return names[static_cast<std::size_t>(type)];
}

const std::string& JsonObject::Text() const {
    const auto* text = std::get_if<std::string>(&_value);
    return text ? *text : noText;
}

bool JsonObject::Bool() const {
    const auto* value = std::get_if<bool>(&_value);
    return value && *value;
}

double JsonObject::Number() const {
    const auto* number = std::get_if<NumberValue>(&_value);
    return number ? number->value : 0;
}

bool JsonObject::IsInteger() const {
    const auto* number = std::get_if<NumberValue>(&_value);
    return number && number->text.empty();
}

std::int64_t JsonObject::Integer() const {
    const auto* number = std::get_if<NumberValue>(&_value);
    return number ? number->integer : 0;
}

const std::vector<JsonObject::Member>& JsonObject::Members() const {
    static const std::vector<Member> none;
    const auto* members = std::get_if<std::vector<Member>>(&_value);
    return members ? *members : none;
}

const std::vector<JsonObject>& JsonObject::Items() const {
    static const std::vector<JsonObject> none;
    const auto* items = std::get_if<std::vector<JsonObject>>(&_value);
    return items ? *items : none;
}

const JsonObject* JsonObject::Find(std::string_view name) const {
    const auto& members = Members();
    // The search is linear. Adding or removing members may invalidate the returned pointer.
    const auto found = std::ranges::find(members, name, &Member::name);
    return found == members.end() ? nullptr : &found->value;
}

void JsonObject::AddField(std::string name, JsonObject value) {
    auto* members = std::get_if<std::vector<Member>>(&_value);
    if (!members)
        throw InvalidOperationError(std::string("A JSON ") + TypeName(GetType()) + " has no members.");
    // Equal names aren't checked: a second one is printed, but Find keeps returning the first.
    members->push_back({std::move(name), std::move(value)});
}

void JsonObject::SetField(std::string name, JsonObject value) {
    // The removal comes first because the name is moved afterwards. A replaced member thus ends up
    // last in the order. The value is the function's own object, so it survives even if it was
    // copied from the removed member.
    RemoveField(name);
    AddField(std::move(name), std::move(value));
}

void JsonObject::RemoveField(std::string name) { // a copy, since the name may be the member's own
    auto* members = std::get_if<std::vector<Member>>(&_value);
    if (members) std::erase_if(*members, [&name](const Member& member) { return member.name == name; });
}

void JsonObject::Add(JsonObject element) {
    // An object with members stays as it is and fails below.
    if (Is(Type::OBJECT) && Members().empty()) _value = std::vector<JsonObject>();
    auto* items = std::get_if<std::vector<JsonObject>>(&_value);
    if (!items)
        throw InvalidOperationError(std::string("A JSON ") + TypeName(GetType()) + " takes no elements.");
    items->push_back(std::move(element));
}

std::string JsonObject::Print() const {
    std::string out;
    PrintTo(out);
    return out;
}

void JsonObject::PrintTo(std::string& out) const {
    switch (GetType()) {
    case Type::NULL_:
        out += "null";
        break;
    case Type::STRING:
        PrintText(Text(), out);
        break;
    case Type::NUMBER: {
        const auto& number = std::get<NumberValue>(_value);
        out += number.text.empty() ? std::to_string(number.integer) : number.text;
        break;
    }
    case Type::OBJECT: {
        out += '{';
        const char* separator = "";
        for (const Member& member : Members()) {
            out += separator;
            separator = ",";
            PrintText(member.name, out);
            out += ':';
            member.value.PrintTo(out);
        }
        out += '}';
        break;
    }
    case Type::ARRAY: {
        out += '[';
        const char* separator = "";
        for (const JsonObject& item : Items()) {
            out += separator;
            separator = ",";
            item.PrintTo(out);
        }
        out += ']';
        break;
    }
    case Type::BOOL:
        out += Bool() ? "true" : "false";
        break;
    case Type::BAKED:
        // White space inside the part is kept too, as its text is not taken apart.
        out += std::get<BakedText>(_value).json;
        break;
    }
}

} // namespace Kiln
