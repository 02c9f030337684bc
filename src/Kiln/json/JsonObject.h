#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Kiln {

// One value of the small JSON model that holds the save file and the settings: a plain value that is copied
// and moved like a text. Members keep their order, equal names included; whole numbers are exact.
//
// Its texts are those of every save written so far: no blanks, and only a quote inside a text is escaped.
class JsonObject {
public:
    // NULL_ also stands for "any type" where a type is asked for.
    enum class Type { NULL_, STRING, NUMBER, OBJECT, ARRAY, BOOL, BAKED };
    struct Member;

    static constexpr int unlimitedDepth = -2;
    static constexpr int topLevelOnly = 0;

    // Reads a text. Objects and arrays that lie deeper than the given depth stay unread, as BAKED values.
    // Damaged input raises a FormatError with the position.
    static JsonObject Parse(std::string_view text, int depth = unlimitedDepth);
    // A value that is printed as the given JSON text.
    static JsonObject Baked(std::string json);

    JsonObject();
    // The empty value of that type.
    explicit JsonObject(Type type);
    JsonObject(std::string text);
    JsonObject(std::string_view text);
    JsonObject(const char* text);
    JsonObject(double value);
    JsonObject(float value);
    // A truth value or a whole number.
    template <std::integral I> JsonObject(I value);

    Type GetType() const { return static_cast<Type>(_value.index()); }
    bool Is(Type type) const { return GetType() == type; }
    // "NUMBER", "STRING" and so on.
    static const char* TypeName(Type type);

    // The value's content; empty, false or 0 for a value of another type.
    const std::string& Text() const;
    bool Bool() const;
    double Number() const;
    // The whole value of a number written without fraction and exponent; 0 for all others.
    std::int64_t Integer() const;
    bool IsInteger() const;

    // The members of an object and the elements of an array, in order; none for values of other types.
    const std::vector<Member>& Members() const;
    const std::vector<JsonObject>& Items() const;
    // The first member of that name, or null.
    const JsonObject* Find(std::string_view name) const;
    bool Has(std::string_view name) const { return Find(name) != nullptr; }

    // Appends a member.
    void AddField(std::string name, JsonObject value);
    // Takes all members of that name away and appends the new one.
    void SetField(std::string name, JsonObject value);
    void RemoveField(std::string name);
    // Appends an element. It makes an empty object an array: a list that started as an empty object and got
    // no element is therefore printed as {}.
    void Add(JsonObject element);

    std::string Print() const;

private:
    friend class JsonObjectReader;

    struct NumberValue {
        double value = 0;
        std::int64_t integer = 0;
        std::string text; // as it was read; empty for whole numbers
    };
    struct BakedText {
        std::string json;
    };

    static JsonObject FromInteger(std::int64_t value);
    // The number with this text, or null when it is none.
    static JsonObject FromNumberText(std::string_view text);
    void PrintTo(std::string& out) const;

    // In the order of Type.
    std::variant<std::monostate, std::string, NumberValue, std::vector<Member>, std::vector<JsonObject>, bool,
                 BakedText>
        _value;
};

struct JsonObject::Member {
    std::string name;
    JsonObject value;
};

template <std::integral I> JsonObject::JsonObject(I value) {
    if constexpr (std::same_as<I, bool>)
        _value = value;
    else
        *this = FromInteger(static_cast<std::int64_t>(value));
}

} // namespace Kiln
