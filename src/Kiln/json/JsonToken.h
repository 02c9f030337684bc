#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Kiln {

// One value of standard JSON, as servers, stored events and campaign content use it. It is a plain value.
// Members keep their order, and 10 is an Integer while 10.0 is a Float. (The save file has its own
// JsonObject.)
class JsonToken {
public:
    enum class Kind { Null, Boolean, Integer, Float, String, Array, Object };
    struct Member;

    // Damaged input raises a FormatError with the position. Of two members with one name the last counts.
    static JsonToken Parse(std::string_view text);

    JsonToken();
    // The empty value of that kind.
    explicit JsonToken(Kind kind);
    JsonToken(std::string text);
    JsonToken(std::string_view text);
    JsonToken(const char* text);
    JsonToken(double value);
    JsonToken(float value);
    // A truth value or a whole number.
    template <std::integral I> JsonToken(I value);

    Kind GetKind() const { return static_cast<Kind>(_value.index()); }
    bool Is(Kind kind) const { return GetKind() == kind; }
    // "Integer", "Object" and so on, for messages.
    const char* KindName() const;

    // The value's content; empty, false or 0 for a value of another kind. Number also gives integers.
    const std::string& Text() const;
    bool Boolean() const;
    std::int64_t Integer() const;
    double Number() const;

    // The members of an object and the elements of an array, in order; none for values of other kinds.
    const std::vector<Member>& Members() const;
    const std::vector<JsonToken>& Items() const;
    // The member of that name, or null.
    const JsonToken* Find(std::string_view name) const;

    // Appends a member, whose name must be new, to an object.
    void Add(std::string name, JsonToken value);
    // Sets an object's member: in its place if the name is there, else at the end.
    void Set(std::string name, JsonToken value);
    // Appends an element to an array.
    void Add(JsonToken element);

    // Compact text, with or without the members that are null.
    std::string Print(bool withNulls = true) const;

    // Deep equality; the order of members does not matter.
    friend bool operator==(const JsonToken& a, const JsonToken& b);

private:
    void PrintTo(std::string& out, bool withNulls) const;

    // In the order of Kind.
    std::variant<std::monostate, bool, std::int64_t, double, std::string, std::vector<JsonToken>,
                 std::vector<Member>>
        _value;
};

struct JsonToken::Member {
    std::string name;
    JsonToken value;

    bool operator==(const Member& other) const = default;
};

template <std::integral I> JsonToken::JsonToken(I value) {
    if constexpr (std::same_as<I, bool>)
        _value = value;
    else
        _value = static_cast<std::int64_t>(value);
}

} // namespace Kiln
