#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"
#include "Kiln/base/TypeName.h"
#include "Kiln/json/Json.h"
#include "Kiln/json/JsonConvert.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

// Records that are read from standard JSON and written to it. Each has one table of its fields, beside its
// code:
//
//     struct LoadResponse {                        // LoadResponse.h
//         std::optional<std::string> Data;
//         bool ForceServer = false;
//         static const Kiln::JsonTable<LoadResponse>& JsonFields();
//     };
//
//     const Kiln::JsonTable<LoadResponse>& LoadResponse::JsonFields() {        // LoadResponse.cpp
//         static const auto table = Kiln::JsonTable<LoadResponse>()
//                                       .Field("data", &LoadResponse::Data)
//                                       .Field("forceServer", &LoadResponse::ForceServer);
//         return table;
//     }
//
//     const auto response = Kiln::FromJson<LoadResponse>(Kiln::Json::Parse(body));
//     const std::string text = Kiln::ToJson(response).Print();
//
// A record's header needs only "template <class T> class JsonTable;".
namespace Kiln {

template <class T> class JsonTable;

template <class T>
concept JsonRecord = requires { T::JsonFields(); };

// Converts JSON to a truth value, number, text, date, enumeration value, list, map, optional value, record or
// Json. What does not convert raises a FormatError.
template <class T> T FromJson(const Json& json);

// Converts such a value to JSON.
template <class T> Json ToJson(const T& value);

// The fields of one kind of record, in the order in which they are written. A field that is missing in the
// JSON keeps its default.
template <class T> class JsonTable {
public:
    // A field that may be missing or null. If there is no exact match for its name, letter case is ignored.
    template <class C, class V>
    JsonTable Field(std::string name, V C::* member, std::function<V(const Json&)> convert = FromJson<V>) && {
        return std::move(*this).Add(std::move(name), Presence::Any, member, std::move(convert));
    }

    // A field without which reading fails. A list must have elements.
    template <class C, class V>
    JsonTable Required(std::string name, V C::* member,
                       std::function<V(const Json&)> convert = FromJson<V>) && {
        return std::move(*this).Add(std::move(name), Presence::Required, member, std::move(convert));
    }

    // A field that is ignored if its value does not convert, and not written if it is null.
    template <class C, class V>
    JsonTable Optional(std::string name, V C::* member,
                       std::function<V(const Json&)> convert = FromJson<V>) && {
        return std::move(*this).Add(std::move(name), Presence::Optional, member, std::move(convert));
    }

    T Read(const Json& json) const {
        if (!json.Is(Json::Kind::Object))
            throw FormatError("Expected a JSON object for " + TypeName<T>() + ".");
        T record{};
        for (const Entry& entry : _entries)
            ReadField(entry, json, record);
        return record;
    }

    Json Write(const T& record) const {
        Json json(Json::Kind::Object);
        for (const Entry& entry : _entries) {
            Json value = entry.write(record);
            if (entry.presence == Presence::Optional && value.Is(Json::Kind::Null)) continue;
            json.Add(entry.name, std::move(value));
        }
        return json;
    }

private:
    enum class Presence { Any, Required, Optional };
    struct Entry {
        std::string name;
        Presence presence;
        std::function<void(const Json&, T&)> read;
        std::function<Json(const T&)> write;
    };

    template <class C, class V>
    JsonTable Add(std::string name, Presence presence, V C::* member,
                  std::function<V(const Json&)> convert) && {
        const auto read = [=](const Json& json, T& record) {
            V value = convert(json);
            if constexpr (requires { value.push_back(value.front()); } && !std::is_same_v<V, std::string>)
                if (presence == Presence::Required && value.empty())
                    throw FormatError("Required lists cannot be empty.");
            record.*member = std::move(value);
        };
        _entries.push_back({std::move(name), presence, read, [=](const T& r) { return ToJson(r.*member); }});
        return std::move(*this);
    }

    static void ReadField(const Entry& entry, const Json& json, T& record) {
        const Json* value = json.Find(entry.name);
        if (!value && entry.presence == Presence::Any) value = FindInAnyCase(json, entry.name);
        if (!value && entry.presence == Presence::Required)
            throw FormatError(TypeName<T>() + ": required property '" + entry.name + "' is missing.");
        if (!value || (value->Is(Json::Kind::Null) && entry.presence == Presence::Any)) return;
        try {
            entry.read(*value, record);
        } catch (const Error&) {
            if (entry.presence == Presence::Optional) return;
            throw FormatError(TypeName<T>() + ": invalid property '" + entry.name + "'.",
                              std::current_exception());
        }
    }

    static const Json* FindInAnyCase(const Json& json, const std::string& name) {
        for (const auto& member : json.Members())
            if (EqualsInAnyCase(member.name, name)) return &member.value;
        return nullptr;
    }

    std::vector<Entry> _entries;
};

namespace Detail {

template <class T> inline constexpr bool isOptional = false;
template <class T> inline constexpr bool isOptional<std::optional<T>> = true;
template <class T> inline constexpr bool isList = false;
template <class T> inline constexpr bool isList<std::vector<T>> = true;
template <class T> inline constexpr bool isMap = false;
template <class T> inline constexpr bool isMap<std::map<std::string, T>> = true;

// Fails for a value of another kind, which would otherwise seem to have no elements.
inline void ExpectKind(const Json& json, Json::Kind kind) {
    if (!json.Is(kind))
        throw FormatError(std::string("Cannot map ") + json.KindName() + " to " + Json(kind).KindName() +
                          ".");
}

} // namespace Detail

template <class T> T FromJson(const Json& json) {
    if constexpr (std::is_same_v<T, Json>) {
        return json;
    } else if constexpr (JsonRecord<T>) {
        return T::JsonFields().Read(json);
    } else if constexpr (Detail::isOptional<T>) {
        return FromJson<typename T::value_type>(json);
    } else if constexpr (Detail::isList<T>) {
        Detail::ExpectKind(json, Json::Kind::Array);
        T list;
        for (const Json& item : json.Items())
            list.push_back(FromJson<typename T::value_type>(item));
        return list;
    } else if constexpr (Detail::isMap<T>) {
        Detail::ExpectKind(json, Json::Kind::Object);
        T map;
        for (const auto& [name, value] : json.Members())
            map[name] = FromJson<typename T::mapped_type>(value);
        return map;
    } else if constexpr (std::is_same_v<T, DateTime>) {
        return DateTime::Parse(JsonToText(json));
    } else if constexpr (std::is_enum_v<T>) {
        return ParseEnum<T>(JsonToText(json));
    } else if constexpr (std::is_same_v<T, bool>) {
        return JsonToBoolean(json);
    } else if constexpr (std::is_integral_v<T>) {
        return static_cast<T>(
            JsonToInteger(json, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::is_floating_point_v<T>) {
        return static_cast<T>(JsonToNumber(json));
    } else {
        static_assert(std::is_same_v<T, std::string>, "this type has no JSON form: give it JsonFields()");
        return JsonToText(json);
    }
}

template <class T> Json ToJson(const T& value) {
    if constexpr (JsonRecord<T>) {
        return T::JsonFields().Write(value);
    } else if constexpr (Detail::isOptional<T>) {
        return value ? ToJson(*value) : Json();
    } else if constexpr (Detail::isList<T>) {
        Json array(Json::Kind::Array);
        for (const auto& item : value)
            array.Add(ToJson<typename T::value_type>(item));
        return array;
    } else if constexpr (Detail::isMap<T>) {
        Json object(Json::Kind::Object);
        for (const auto& [name, item] : value)
            object.Add(name, ToJson(item));
        return object;
    } else if constexpr (std::is_same_v<T, DateTime>) {
        return value.ToString("o");
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<std::int64_t>(value);
    } else {
        return value;
    }
}

} // namespace Kiln
