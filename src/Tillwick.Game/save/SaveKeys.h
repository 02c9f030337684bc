#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/json/JSONObject.h"
#include "Kiln/streams/Collection.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/player/AdHistory.h"

#include <functional>
#include <string>
#include <vector>

// The keys of a save are listed in tables, one line a key, in the order in which they are written and read.
// Each function below makes one line: the key's name, the record's field and what it gets when the key is
// missing or unfit.
namespace Quorvel::Tillwick {

template <class Record> struct SaveKey {
    std::string name;
    std::function<void(Kiln::JSONObject& json, const Record& record)> write;
    std::function<void(const Kiln::JSONObject& json, Record& record)> read;
};

template <class Record>
void WriteKeys(const std::vector<SaveKey<Record>>& keys, Kiln::JSONObject& json, const Record& record) {
    for (const auto& key : keys)
        key.write(json, record);
}

template <class Record>
void ReadKeys(const std::vector<SaveKey<Record>>& keys, const Kiln::JSONObject& json, Record& record) {
    for (const auto& key : keys)
        key.read(json, record);
}

namespace SaveKeys {

using Kiln::JSONObject;

// A field's value, and its change. A property stays the same object, so that views keep following it.
template <class T> const T& ValueOf(const T& field) { return field; }
template <class T> const T& ValueOf(const Kiln::Property<T>& field) { return field.Value(); }
template <class T> void Assign(T& field, const std::type_identity_t<T>& value) { field = value; }
template <class T> void Assign(Kiln::Property<T>& field, const std::type_identity_t<T>& value) {
    field.Set(value);
}

// A key whose reading and writing are given as functions of the value.
template <class Record, class Field, class Read, class Write>
SaveKey<Record> Key(std::string name, Field Record::* field, Read read, Write write) {
    return {name,
            [name, field, write](JSONObject& json, const Record& record) {
                json.AddField(name, write(ValueOf(record.*field)));
            },
            [name, field, read](const JSONObject& json, Record& record) {
                Assign(record.*field, read(json, name));
            }};
}

// The names of the functions say how the value is written.
template <class Record, class Field>
SaveKey<Record> Int(std::string name, Field Record::* field, std::int32_t orDefault = 0) {
    return Key(
        std::move(name), field,
        [orDefault](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asInt(json, key, [&] { return orDefault; });
        },
        [](std::int32_t value) { return JSONObject(value); });
}
template <class Record, class Field> SaveKey<Record> Long(std::string name, Field Record::* field) {
    return Key(
        std::move(name), field,
        [](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asLong(json, key, [] { return std::int64_t(0); });
        },
        [](std::int64_t value) { return JSONObject(value); });
}
template <class Record, class Field>
SaveKey<Record> Float(std::string name, Field Record::* field, double orDefault = 0) {
    return Key(
        std::move(name), field,
        [orDefault](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asFloat(json, key, [&] { return orDefault; });
        },
        [](float value) { return JSONObject(value); });
}
template <class Record, class Field>
SaveKey<Record> Bool(std::string name, Field Record::* field, bool orDefault = false) {
    return Key(
        std::move(name), field,
        [orDefault](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asBool(json, key, [&] { return orDefault; });
        },
        [](bool value) { return JSONObject(value); });
}
template <class Record, class Field>
SaveKey<Record> Text(std::string name, Field Record::* field, std::string orDefault = "") {
    return Key(
        std::move(name), field,
        [orDefault](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asString(json, key, [&] { return orDefault; });
        },
        [](const std::string& value) { return JSONObject(value); });
}
template <class Record, class Field> SaveKey<Record> BigNumber(std::string name, Field Record::* field) {
    return Key(
        std::move(name), field,
        [](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asBigDouble(json, key, [] { return BigDouble::ZERO; });
        },
        [](const BigDouble& value) { return JSONObject(value.ToString()); });
}

// A whole number as a text, as many of the older keys have it.
template <class Record, class Field>
SaveKey<Record> IntText(std::string name, Field Record::* field, std::int32_t orDefault = 0) {
    return Key(
        std::move(name), field,
        [orDefault](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asCustom(
                json, key, [](const JSONObject& text) { return Kiln::Parse<std::int32_t>(text.Text()); },
                [&] { return orDefault; });
        },
        [](std::int32_t value) { return JSONObject(std::to_string(value)); });
}
template <class Record, class Field>
SaveKey<Record> LongText(
    std::string name, Field Record::* field,
    std::function<std::int64_t()> orDefault = [] { return std::int64_t(0); }) {
    return Key(
        std::move(name), field,
        [orDefault](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asCustom(
                json, key, [](const JSONObject& text) { return Kiln::Parse<std::int64_t>(text.Text()); },
                orDefault);
        },
        [](std::int64_t value) { return JSONObject(std::to_string(value)); });
}

// A moment as its ticks. Ticks outside the calendar, and everything that is no number, are no date.
template <class Record, class Field> SaveKey<Record> Date(std::string name, Field Record::* field) {
    return Key(
        std::move(name), field,
        [](const JSONObject& json, const std::string& key) {
            return JSONExtracting::asCustom(
                json, key,
                [](const JSONObject& ticks) {
                    return Kiln::DateTime(ticks.Integer(), Kiln::DateTimeKind::Utc);
                },
                [] { return Kiln::DateTime(); });
        },
        [](const Kiln::DateTime& value) { return JSONObject(value.Ticks()); });
}

// Texts one after the other. An empty list is written as an empty object; both forms are read.
template <class Texts> JSONObject WriteTexts(const Texts& texts) {
    JSONObject list(JSONObject::Type::OBJECT);
    for (const auto& text : texts)
        list.Add(text);
    return list;
}
inline std::vector<std::string> ReadTexts(const JSONObject& list) {
    std::vector<std::string> texts;
    for (const auto& item : list.Items())
        texts.push_back(item.Text());
    return texts;
}
inline void Replace(std::vector<std::string>& field, std::vector<std::string> texts) {
    field = std::move(texts);
}
inline void Replace(Kiln::Collection<std::string>& field, std::vector<std::string> texts) {
    field = Kiln::Collection<std::string>(std::move(texts));
}
template <class Record, class Field> SaveKey<Record> Texts(std::string name, Field Record::* field) {
    return {name,
            [name, field](JSONObject& json, const Record& record) {
                json.AddField(name, WriteTexts(record.*field));
            },
            [name, field](const JSONObject& json, Record& record) {
                Replace(record.*field, JSONExtracting::asCustom(json, name, ReadTexts,
                                                                [] { return std::vector<std::string>(); }));
            }};
}

// The ads that still count.
template <class Record> SaveKey<Record> AdsWatched(const ITimeService& time) {
    return {"AdsWatched",
            [&time](JSONObject& json, const Record& record) {
                json.AddField("AdsWatched", AdHistory::AdHistoryToJSON(record.AdsWatched, time.NowTicks()));
            },
            [](const JSONObject& json, Record& record) {
                record.AdsWatched = AdHistory::Collection(
                    JSONExtracting::asCustom(json, "AdsWatched", AdHistory::JSONToAdHistories,
                                             [] { return std::vector<std::shared_ptr<AdHistory>>(); }));
            }};
}

} // namespace SaveKeys

} // namespace Quorvel::Tillwick
