#pragma once

#include "Kiln/objects/ClassInfo.h"
#include "Kiln/objects/NamedObject.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/objects/Value.h"

#include <functional>
#include <optional>
#include <string>

namespace Kiln {
template <class T> struct FieldType;
} // namespace Kiln

namespace Quorvel {

using EntryType = Kiln::MemberKind;

// Refers to what a view shows: a member of a model, and optionally a converter for it. In a scene file:
//
//   RxUiActive: {Source: PlotManager.cropReady}           a component here or on an object above
//   RxUiActive: {Source: "/Sign:RxUiAnd.Value"}           or anywhere in the file, by its path
//   RxUiActive: {Source: UIManager.IsFarmCovered}         a global component of the scene
//   RxUiText: {Source: PlayerData.Gems > ConvertMoneyToString}        a service
//   RxUiActive: {Source: PlayerData.MusicOn > RxUiConvertDelay.DelayedBool}   a component's converter
//
// Records that aren't services are reached through a component made with UIReferenceModel.h, such as
// GameFeaturesContext. The Describe of the model's class lists what can be named: Member and Property for
// values and streams, Converter for methods that convert one stream to another.
class PropertyReference {
public:
    Kiln::NamedObject mConverter; // empty for CommonConverters
    std::string mConverterMethod; // empty: the value stays as it is
    Kiln::NamedObject mTarget;
    std::string mMethodName;
    EntryType mEntryType = EntryType::Method;

    // Returns the member's value, converted. The member and its converter are looked up only once.
    Kiln::Value value();
    // The same for a view. Messages about a missing reference or value contain the view's path.
    Kiln::Value value(const Kiln::SceneObject& referrer);
    bool isValid() const { return mTarget.Type() != nullptr; }
    std::string errorMessage() const;

    // Reads the reference from a scene file. Fails unless its result has the type that the view shows.
    void Read(const Kiln::Node& node, Kiln::TemplateReader& reader, const std::type_info& wanted);
    // Lets the copy refer to the copied objects.
    void CopyTo(PropertyReference& copy, const Kiln::CopyMap& copies) const;

private:
    // Reads a converter for values of this type. Returns the type of its results.
    const std::type_info& ReadConverter(const Kiln::Node& node, Kiln::TemplateReader& reader,
                                        const std::type_info& given);
    std::function<Kiln::Value()> createAccessor() const;
    std::function<Kiln::Value(const Kiln::Value&)> createConverter() const;

    std::function<Kiln::Value()> _accessor;
    std::function<Kiln::Value(const Kiln::Value&)> _converter;
};

// A reference to a value of type T.
template <class T> class PropertyReferenceOf : public PropertyReference {
public:
    using ValueType = T;

    // Empty if the member has no value.
    std::optional<T> val() { return Typed(value()); }
    std::optional<T> val(const Kiln::SceneObject& referrer) { return Typed(value(referrer)); }

private:
    static std::optional<T> Typed(const Kiln::Value& value) {
        return value.IsNothing() ? std::nullopt : std::optional<T>(value.template As<T>());
    }
};

} // namespace Quorvel

namespace Kiln {

template <class T> struct FieldType<Quorvel::PropertyReferenceOf<T>> {
    using Reference = Quorvel::PropertyReferenceOf<T>;
    static void Read(const Node& node, Reference& reference, TemplateReader& reader) {
        reference.Read(node, reader, Value::TypeOf<T>());
    }
    static void Copy(const Reference& from, Reference& to, const CopyMap& copies) { from.CopyTo(to, copies); }
};

} // namespace Kiln
