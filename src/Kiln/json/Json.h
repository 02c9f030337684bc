#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Kiln {

// A JSON value, which is copied and moved like a std::string. Members keep their order, and 10 is an Integer
// while 10.0 is a Float.
//
// There are two forms. Servers, stored events and configurations use standard JSON. Saves, and data kept like
// them, use an older form, in which only quotes are escaped.
class Json {
public:
    // Baked is a part that has been kept as text instead of being parsed.
    enum class Kind { Null, Boolean, Integer, Float, String, Array, Object, Baked };
    struct Member;

    static constexpr int unlimitedDepth = -1;
    static constexpr int topLevelOnly = 0;

    // Damaged input raises a FormatError with the position. Of members with the same name, the last counts.
    static Json Parse(std::string_view text);
    // Parses the form of saves. Repeated names stay, and the first counts. Objects and arrays deeper than the
    // given depth stay Baked.
    static Json ParseSave(std::string_view text, int depth = unlimitedDepth);
    // Json::Object({{"name", "Anna"}, {"level", 7}}). All names must differ.
    static Json Object(std::vector<Member> members);

    Json();
    // The empty value of that kind.
    explicit Json(Kind kind);
    Json(std::string text);
    Json(std::string_view text);
    Json(const char* text);
    Json(double value);
    Json(float value);
    // A Boolean or an Integer.
    template <std::integral I> Json(I value);

    Kind GetKind() const { return static_cast<Kind>(_value.index()); }
    bool Is(Kind kind) const { return GetKind() == kind; }
    bool IsNumber() const { return Is(Kind::Integer) || Is(Kind::Float); }
    // "Integer", "Object" and so on, for messages.
    const char* KindName() const;

    // The content; empty, false or 0 if the value is of another kind. Number also reads an Integer.
    const std::string& Text() const;
    bool Boolean() const;
    std::int64_t Integer() const;
    double Number() const;

    // The members of an object and the elements of an array, in order; none for values of other kinds.
    const std::vector<Member>& Members() const;
    const std::vector<Json>& Items() const;
    // The member of that name, or null.
    const Json* Find(std::string_view name) const;
    bool Has(std::string_view name) const { return Find(name) != nullptr; }

    // Appends a member, whose name must be new, to an object.
    void Add(std::string name, Json value);
    // Replaces the member of that name, or appends it.
    void Set(std::string name, Json value);
    void Remove(std::string name);
    // Appends an element to an array.
    void Add(Json element);

    // Compact text, with or without the members that are null.
    std::string Print(bool withNulls = true) const;
    // Text in the form of saves: a save that was read comes out as it was, without the white space between
    // its values.
    std::string PrintSave() const;

    // Deep equality; the order of members does not matter.
    friend bool operator==(const Json& a, const Json& b);

private:
    friend class JsonReader;

    enum class Form { Standard, WithoutNulls, Save };

    struct FloatValue {
        double value = 0;
        std::string text; // the number as it was read

        bool operator==(const FloatValue& other) const { return value == other.value; }
    };
    struct BakedText {
        std::string json;

        bool operator==(const BakedText& other) const = default;
    };

    void PrintTo(std::string& out, Form form) const;

    // The alternatives are in the order of Kind.
    std::variant<std::monostate, bool, std::int64_t, FloatValue, std::string, std::vector<Json>,
                 std::vector<Member>, BakedText>
        _value;
};

struct Json::Member {
    std::string name;
    Json value;

    bool operator==(const Member& other) const = default;
};

template <std::integral I> Json::Json(I value) {
    if constexpr (std::same_as<I, bool>)
        _value = value;
    else
        _value = static_cast<std::int64_t>(value);
}

} // namespace Kiln
