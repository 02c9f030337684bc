/*
 * Selects at compile time how a field of each type is read from a node and carried over to a
 * copied object. The general FieldType handles enums, types with FromText and described records,
 * and specialisations handle the rest. Lists, optionals and records pass their parts on to the
 * FieldType or field functions of those parts, so types can be nested. The CopyMap travels along
 * through Copy until it reaches the references and event calls that have to point into the copy.
 */
#pragma once

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/ClassInfo.h"
#include "Kiln/objects/CopyMap.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/objects/Event.h"
#include "Kiln/objects/Node.h"
#include "Kiln/objects/TemplateReader.h"
#include "Kiln/objects/Vector.h"

#include <charconv>
#include <optional>

// Reads the fields of components from scene files, and copies them with their objects. A class of another
// subsystem needs a static FromText(text), or a Describe that lists its fields.
namespace Kiln {

// Read tries the enum first, then FromText, then the record, while Copy asks only for Describe. A
// type with both FromText and Describe is therefore read from one text but copied field by field.
template <class T> struct FieldType {
    static void Read(const Node& node, T& value, TemplateReader& reader) {
        if constexpr (std::is_enum_v<T>) {
            Convert(node, value, [](const std::string& text) { return ParseEnum<T>(text); });
        } else if constexpr (requires { T::FromText(std::string()); }) {
            Convert(node, value, [](const std::string& text) { return T::FromText(text); });
        } else {
            ReadRecord(node, value, reader);
        }
    }

    static void Copy(const T& from, T& to, const CopyMap& copies) {
        if constexpr (requires { &T::Describe; }) {
            // Assigning the whole record would leave references in its fields pointing into the
            // original tree.
            for (const auto* info = &ClassOf<T>(); info; info = info->base)
                for (const auto& field : info->fields)
                    field.copy(&from, &to, copies);
        } else {
            to = from;
        }
    }

private:
    // Gives errors from a conversion the node's file and line, which the converting function
    // doesn't know.
    template <class F> static void Convert(const Node& node, T& value, F convert) {
        try {
            value = convert(node.Text());
        } catch (const TemplateError&) {
            // Such an error names its place already; going through Fail again would put file and
            // line in front twice.
            throw;
        } catch (const std::exception& error) {
            node.Fail(error.what());
        }
    }

    // Sets just the members that the file lists, so the others keep the values they had. An empty
    // node changes nothing.
    static void ReadRecord(const Node& node, T& value, TemplateReader& reader) {
        for (const auto& [name, member] : node.Members())
            reader.SetField(ClassOf<T>(), &value, name, member);
    }
};

// The base for types that are copied by assignment.
template <class T> struct PlainFieldType {
    static void Copy(const T& from, T& to, const CopyMap&) { to = from; }
};

template <> struct FieldType<std::string> : PlainFieldType<std::string> {
    static void Read(const Node& node, std::string& value, TemplateReader&) { value = node.Text(); }
};

template <> struct FieldType<bool> : PlainFieldType<bool> {
    static void Read(const Node& node, bool& value, TemplateReader&) {
        // The spelling must match exactly: "True" and "yes" are errors.
        if (node.Text() != "true" && node.Text() != "false") node.Fail("true or false is expected here.");
        value = node.Text() == "true";
    }
};

// Excludes bool, which counts as arithmetic in C++ but has no overload of from_chars.
template <class T>
    requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
struct FieldType<T> : PlainFieldType<T> {
    static void Read(const Node& node, T& value, TemplateReader&) {
        const auto& text = node.Text();
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        // Checks the end as well as the error, because from_chars accepts a valid beginning: "1.5"
        // for an int would be read as 1. A number too large for T comes back as an error.
        if (error != std::errc() || end != text.data() + text.size())
            node.Fail("\"" + text + "\" isn't a " + (std::is_integral_v<T> ? "whole " : "") + "number.");
    }
};

// Vectors are written as lists: [1, 2]. A single number sets all coordinates.
template <> struct FieldType<Vector2> : PlainFieldType<Vector2> {
    static void Read(const Node& node, Vector2& value, TemplateReader& reader);
};
template <> struct FieldType<Vector3> : PlainFieldType<Vector3> {
    static void Read(const Node& node, Vector3& value, TemplateReader& reader);
};
// Colours are written "#rrggbb" or "#rrggbbaa".
template <> struct FieldType<Colour> : PlainFieldType<Colour> {
    static void Read(const Node& node, Colour& value, TemplateReader& reader);
};

template <> struct FieldType<Ref<SceneObject>> {
    static void Read(const Node& node, Ref<SceneObject>& value, TemplateReader& reader);
    static void Copy(const Ref<SceneObject>& from, Ref<SceneObject>& to, const CopyMap& copies);
};

// A component, by its class or by an interface that it implements.
template <class T> struct FieldType<Ref<T>> {
    // T may be an interface unrelated to Component by inheritance, so dynamic_cast is needed to
    // get across from the component to it. The filter accepts only components for which the cast
    // succeeds.
    static void Read(const Node& node, Ref<T>& value, TemplateReader& reader) {
        Component& found = reader.FindComponent(
            node, [](Component& component) { return dynamic_cast<T*>(&component) != nullptr; },
            TypeName<T>());
        value = dynamic_cast<T*>(&found);
    }
    static void Copy(const Ref<T>& from, Ref<T>& to, const CopyMap& copies) {
        // The plain copy stands for references that are null or point outside the tree. It is
        // replaced below if the map knows a twin.
        to = from;
        T* original = from.Get();
        if (!original) return;
        // The map is keyed by Component, so an interface pointer is cast to its component for the
        // search, and the twin is cast back to T.
        if (auto* copy = copies.Find(dynamic_cast<Component*>(original))) to = dynamic_cast<T*>(copy);
    }
};

template <class T> struct FieldType<std::vector<T>> {
    static void Read(const Node& node, std::vector<T>& list, TemplateReader& reader) {
        // The file's list replaces the old contents, including defaults set in code, and doesn't
        // add to them. Each item starts from a fresh T.
        list.clear();
        for (const auto& item : node.Items()) {
            T value{};
            FieldType<T>::Read(item, value, reader);
            list.push_back(std::move(value));
        }
    }
    static void Copy(const std::vector<T>& from, std::vector<T>& to, const CopyMap& copies) {
        to.clear();
        for (const auto& item : from) {
            T value{};
            FieldType<T>::Copy(item, value, copies);
            to.push_back(std::move(value));
        }
    }
};

template <class T> struct FieldType<std::optional<T>> {
    static void Read(const Node& node, std::optional<T>& value, TemplateReader& reader) {
        // The old value is dropped first, so a record that lists only some members gets T's
        // defaults for the others.
        FieldType<T>::Read(node, value.emplace(), reader);
    }
    static void Copy(const std::optional<T>& from, std::optional<T>& to, const CopyMap& copies) {
        to.reset();
        if (from) FieldType<T>::Copy(*from, to.emplace(), copies);
    }
};

// The operations that an event calls: a single one or a list.
template <class T> struct FieldType<Event<T>> {
    static void Read(const Node& node, Event<T>& event, TemplateReader& reader) {
        std::vector<Call> calls;
        // Items would raise an error for a text, so the short form with a single call is handled
        // separately. The event's type goes along for ReadCall. The calls are set only after all
        // have been read; an error leaves the event as it was.
        if (node.IsText()) {
            calls.push_back(reader.ReadCall(node, typeid(T)));
        } else {
            for (const auto& item : node.Items())
                calls.push_back(reader.ReadCall(item, typeid(T)));
        }
        event.SetCalls(std::move(calls));
    }
    // Copies the listed calls but not the subscribers of Raised, which stay with the original
    // event.
    static void Copy(const Event<T>& from, Event<T>& to, const CopyMap& copies) {
        auto calls = from.Calls();
        for (Call& call : calls) {
            // The temporary is the source, so that CopyTo doesn't read from the object it is
            // writing to.
            NamedObject(call.target).CopyTo(call.target, copies);
            // The type inside std::any is unknown here, so the operation copies its own argument.
            // A call without one stays that way and passes on the event's value.
            if (call.argument) call.argument = call.operation->copyArgument(*call.argument, copies);
        }
        to.SetCalls(std::move(calls));
    }
};

} // namespace Kiln
