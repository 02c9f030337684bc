/*
 * Builds, queries, compares and prints JSON values that are held in one variant, whose index
 * doubles as the kind. The reading methods fall back to an empty or zero value if the variant
 * holds something else, so a caller can walk a token of unexpected shape without checks. The
 * adding methods raise an InvalidOperationError instead. Printing passes one string down through
 * recursive PrintTo calls. The enumeration, the variant's alternatives and the list in KindName
 * must keep the same order.
 */
#include "Kiln/json/JsonToken.h"

#include "Kiln/base/Error.h"
#include "Kiln/json/ExactNumber.h"

#include <algorithm>
#include <cmath>

namespace Kiln {

namespace {

void PrintText(std::string_view text, std::string& out) {
    out += '"';
    for (const char c : text) {
        switch (c) {
        case '"':
            out += "\\\"";
            break;
        case '\\':
            out += "\\\\";
            break;
        case '\b':
            out += "\\b";
            break;
        case '\f':
            out += "\\f";
            break;
        case '\n':
            out += "\\n";
            break;
        case '\r':
            out += "\\r";
            break;
        case '\t':
            out += "\\t";
            break;
        default:
            // The cast matters where char is signed: the bytes of a UTF-8 character beyond ASCII
            // would be negative there and be taken for control characters. They are copied as they
            // are.
            if (static_cast<unsigned char>(c) >= ' ') {
                out += c;
                break;
            }
            out += c < 16 ? "\\u000" : "\\u001";
            out += "0123456789abcdef"[c % 16];
        }
    }
    out += '"';
}

// A Float keeps its fraction or exponent, so that it reads back as a Float.
void PrintFloat(double value, std::string& out) {
    // JSON has no form for infinity or NaN, so these read back as Null.
    if (!std::isfinite(value)) {
        out += "null";
        return;
    }
    const std::string text = ExactText(value);
    out += text;
    if (text.find_first_of(".e") == std::string::npos) out += ".0";
}

} // namespace

JsonToken::JsonToken() = default;

JsonToken::JsonToken(Kind kind) {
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
        _value = 0.0;
        break;
    case Kind::String:
        _value = std::string();
        break;
    case Kind::Array:
        _value = std::vector<JsonToken>();
        break;
    case Kind::Object:
        _value = std::vector<Member>();
        break;
    }
}

JsonToken::JsonToken(std::string text) : _value(std::move(text)) {}
JsonToken::JsonToken(std::string_view text) : _value(std::string(text)) {}
// Without this overload a literal would fit the string and the string_view constructor equally
// well, and the call would be ambiguous.
JsonToken::JsonToken(const char* text) : _value(std::string(text)) {}
JsonToken::JsonToken(double value) : _value(value) {}
// Goes through decimal text because a plain widening would turn 0.1f into 0.10000000149011612.
JsonToken::JsonToken(float value) : _value(ReadExact(ExactText(value)).value()) {}

const char* JsonToken::KindName() const {
    constexpr const char* names[] = {"Null", "Boolean", "Integer", "Float", "String", "Array", "Object"};
    return names[_value.index()];
}

const std::string& JsonToken::Text() const {
    static const std::string none;
    const auto* text = std::get_if<std::string>(&_value);
    return text ? *text : none;
}

bool JsonToken::Boolean() const {
    const auto* value = std::get_if<bool>(&_value);
    return value && *value;
}

std::int64_t JsonToken::Integer() const {
    // A Float is not truncated: 10.0 gives 0 here, while Number converts in the other direction
    // and gives 10.0 for the Integer 10.
    const auto* value = std::get_if<std::int64_t>(&_value);
    return value ? *value : 0;
}

double JsonToken::Number() const {
    const auto* value = std::get_if<double>(&_value);
    return value ? *value : static_cast<double>(Integer());
}

const std::vector<JsonToken::Member>& JsonToken::Members() const {
    static const std::vector<Member> none;
    const auto* members = std::get_if<std::vector<Member>>(&_value);
    return members ? *members : none;
}

const std::vector<JsonToken>& JsonToken::Items() const {
    static const std::vector<JsonToken> none;
    const auto* items = std::get_if<std::vector<JsonToken>>(&_value);
    return items ? *items : none;
}

const JsonToken* JsonToken::Find(std::string_view name) const {
    // Searches from the front and takes the first match. The pointer goes into the object's own
    // vector, so adding a member may invalidate it.
    const auto found = std::ranges::find(Members(), name, &Member::name);
    return found == Members().end() ? nullptr : &found->value;
}

void JsonToken::Add(std::string name, JsonToken value) {
    auto* members = std::get_if<std::vector<Member>>(&_value);
    if (!members) throw InvalidOperationError(std::string("A JSON ") + KindName() + " has no members.");
    // Does not look for the name. A second member of the same name would be printed, but Find
    // would not reach it.
    members->push_back({std::move(name), std::move(value)});
}

void JsonToken::Set(std::string name, JsonToken value) {
    auto* members = std::get_if<std::vector<Member>>(&_value);
    if (members) {
        const auto found = std::ranges::find(*members, name, &Member::name);
        if (found != members->end()) {
            found->value = std::move(value);
            return;
        }
    }
    // Also reached for a value that is not an object, where Add raises the error.
    Add(std::move(name), std::move(value));
}

void JsonToken::Add(JsonToken element) {
    auto* items = std::get_if<std::vector<JsonToken>>(&_value);
    if (!items) throw InvalidOperationError(std::string("A JSON ") + KindName() + " takes no elements.");
    items->push_back(std::move(element));
}

std::string JsonToken::Print(bool withNulls) const {
    std::string out;
    PrintTo(out, withNulls);
    return out;
}

void JsonToken::PrintTo(std::string& out, bool withNulls) const {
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
    case Kind::Float:
        PrintFloat(Number(), out);
        break;
    case Kind::String:
        PrintText(Text(), out);
        break;
    case Kind::Array:
        out += '[';
        for (const JsonToken& item : Items()) {
            out += separator;
            separator = ",";
            item.PrintTo(out, withNulls);
        }
        out += ']';
        break;
    case Kind::Object:
        out += '{';
        for (const Member& member : Members()) {
            // Skips before the separator is written, so {"a":null,"b":1} becomes {"b":1} without a
            // stray comma. Nulls in arrays stay, since leaving them out would shift the other
            // elements.
            if (!withNulls && member.value.Is(Kind::Null)) continue;
            out += separator;
            separator = ",";
            PrintText(member.name, out);
            out += ':';
            member.value.PrintTo(out, withNulls);
        }
        out += '}';
        break;
    }
}

bool operator==(const JsonToken& a, const JsonToken& b) {
    // Variants are equal only if they hold the same alternative, so 10 and 10.0 differ. Arrays
    // compare their elements with this operator again, which lets objects inside them differ in
    // order too.
    if (!a.Is(JsonToken::Kind::Object) || !b.Is(JsonToken::Kind::Object)) return a._value == b._value;
    // With equal counts and unique names, finding each member of a in b is enough; b cannot have
    // an extra one.
    return a.Members().size() == b.Members().size() &&
           std::ranges::all_of(a.Members(), [&](const JsonToken::Member& member) {
               const JsonToken* other = b.Find(member.name);
               return other && *other == member.value;
           });
}

} // namespace Kiln
