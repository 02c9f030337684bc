#pragma once

#include "Kiln/json/Json.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/player/AdHistory.h"

#include <string>
#include <vector>

namespace Kiln {
class DateTime;
}

namespace Quorvel::Tillwick {

// Writes the fields of a record into the JSON of a save, or reads them back. A record lists its keys only
// once for both, in the order of the save:
//
//     keys.Value("Level", player.Level, 1);
//
// A missing or invalid key gives the field its default.
class SaveKeys {
public:
    // Returns the value of a plain field or property.
    template <class T> static const T& ContentOf(const T& field) { return field; }
    template <class T> static const T& ContentOf(const Kiln::Property<T>& field) { return field.Value(); }
    template <class Field> using Content = std::remove_cvref_t<decltype(ContentOf(std::declval<Field&>()))>;

    // Sets the value of a field. Properties and lists are changed in place, so that everyone who holds a
    // handle sees it.
    template <class T> static void Fill(T& field, const T& value) { field = value; }
    template <class T> static void Fill(Kiln::Property<T>& field, const std::type_identity_t<T>& value) {
        field.Set(value);
    }
    template <class T> static void Fill(Kiln::Collection<T>& list, const std::vector<T>& items) {
        list.Clear();
        for (const auto& item : items)
            list.Add(item);
    }
    template <class K, class V>
    static void Fill(Kiln::Dictionary<K, V>& field, const Kiln::Dictionary<K, V>& entries) {
        field.Clear();
        for (const auto& [key, value] : entries)
            field.Set(key, value);
    }

    static SaveKeys Writing(Kiln::Json& target) { return {&target, nullptr}; }
    static SaveKeys Reading(const Kiln::Json& source) { return {nullptr, &source}; }

    // The JSON to write to or to read from. The other one is null.
    Kiln::Json* Target() const { return _target; }
    const Kiln::Json* Source() const { return _source; }

    // A value in the form of its type: numbers and dates are JSON numbers, big numbers are texts.
    template <class Field> void Value(const char* key, Field& field, const Content<Field>& orDefault = {}) {
        _source ? Fill(field, Read(key, orDefault)) : Write(key, ContentOf(field));
    }
    // A whole number that is saved as a text, as many of the older keys are.
    template <class Field>
    void NumberText(const char* key, Field& field, const Content<Field>& orDefault = {}) {
        _source ? Fill(field, ReadText(key, orDefault)) : Write(key, std::to_string(ContentOf(field)));
    }
    // A list of texts.
    template <class Field> void Texts(const char* key, Field& field) {
        Custom(
            key, field, [](const Field& texts) { return WriteTexts({texts.begin(), texts.end()}); },
            ReadTexts);
    }
    static Kiln::Json WriteTexts(const std::vector<std::string>& texts);
    static std::vector<std::string> ReadTexts(const Kiln::Json& list);
    // Watched ads. Only saves those that still count at this time.
    void AdsWatched(AdHistory::Collection& ads, std::int64_t nowTicks);

    // A record with its own ListKeys.
    template <class T> void Record(const char* key, T& record) {
        Kiln::Json json(Kiln::Json::Kind::Object);
        const auto* saved = _source ? _source->Find(key) : nullptr;
        auto keys = _source ? Reading(saved ? *saved : json) : Writing(json);
        record.ListKeys(keys);
        if (_target) _target->Add(key, std::move(json));
    }
    // A key with its own JSON format. An error in fromJSON also gives the default.
    template <class Field, class ToJSON, class FromJSON, class OrDefault>
    void Custom(const char* key, Field& field, ToJSON toJSON, FromJSON fromJSON, OrDefault orDefault) {
        if (_source)
            Fill(field, JSONExtracting::asCustom(*_source, key, fromJSON, orDefault));
        else
            _target->Add(key, toJSON(field));
    }
    template <class Field, class ToJSON, class FromJSON>
    void Custom(const char* key, Field& field, ToJSON toJSON, FromJSON fromJSON) {
        Custom(key, field, toJSON, fromJSON,
               [] { return std::invoke_result_t<FromJSON, const Kiln::Json&>(); });
    }

private:
    SaveKeys(Kiln::Json* target, const Kiln::Json* source) : _target(target), _source(source) {}

    template <class T> void Write(const char* key, const T& value) { _target->Add(key, value); }
    void Write(const char* key, const BigDouble& value);
    void Write(const char* key, const Kiln::DateTime& value);

    bool Read(const char* key, bool orDefault) const;
    std::int32_t Read(const char* key, std::int32_t orDefault) const;
    std::int64_t Read(const char* key, std::int64_t orDefault) const;
    float Read(const char* key, float orDefault) const;
    std::string Read(const char* key, const std::string& orDefault) const;
    BigDouble Read(const char* key, const BigDouble& orDefault) const;
    Kiln::DateTime Read(const char* key, const Kiln::DateTime& orDefault) const;
    std::int32_t ReadText(const char* key, std::int32_t orDefault) const;
    std::int64_t ReadText(const char* key, std::int64_t orDefault) const;

    Kiln::Json* _target;
    const Kiln::Json* _source;
};

} // namespace Quorvel::Tillwick
