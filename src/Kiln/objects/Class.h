#pragma once

#include "Kiln/objects/ClassInfo.h"
#include "Kiln/objects/FieldTypes.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/objects/Value.h"

namespace Kiln {

// Lists what scene files can name in the class T. Used only in T's Describe; see ClassInfo.
template <class T> class Class {
public:
    explicit Class(ClassInfo& info) : _info(info) {
        // If a derived class has inherited this Describe, info belongs to the derived class.
        if (info.type == typeid(T)) return;
        info.base = &ClassOf<T>();
        _isOwn = false;
    }

    // Includes everything that the base class lists.
    template <class B> Class& Base() {
        static_assert(std::is_base_of_v<B, T>);
        if (_isOwn) _info.base = &ClassOf<B>();
        return *this;
    }

    // A setting in scene files: a member variable of a type that FieldTypes.h can read.
    template <class F, class C> Class& Field(std::string name, F C::* field) {
        if (!_isOwn) return *this;
        _info.fields.push_back({std::move(name),
                                [field](void* object, const Node& node, TemplateReader& reader) {
                                    FieldType<F>::Read(node, Self(object).*field, reader);
                                },
                                [field](const void* from, void* to, const CopyMap& copies) {
                                    const F& value = Self(const_cast<void*>(from)).*field;
                                    FieldType<F>::Copy(value, Self(to).*field, copies);
                                }});
        return *this;
    }

    // A member variable that views can bind to. It is read each time a view asks for it.
    template <class F, class C>
        requires(!std::is_function_v<F>)
    Class& Member(std::string name, F C::* field) {
        if (!_isOwn) return *this;
        _info.members.push_back({std::move(name), MemberKind::Field,
                                 [field](void* object) { return Value::Of(Self(object).*field); }, nullptr,
                                 &Value::TypeOf<std::remove_const_t<F>>()});
        return *this;
    }
    // The same for a method without arguments.
    template <class R, class C> Class& Member(std::string name, R (C::*method)() const) {
        return AddGetter(std::move(name), MemberKind::Method, method);
    }
    template <class R, class C> Class& Member(std::string name, R (C::*method)()) {
        return AddGetter(std::move(name), MemberKind::Method, method);
    }
    // The same for a property's getter.
    template <class R, class C> Class& Property(std::string name, R (C::*reader)() const) {
        return AddGetter(std::move(name), MemberKind::Property, reader);
    }
    // A method that turns one stream into another. Views can name it as their converter.
    template <class R, class C, class A> Class& Converter(std::string name, R (C::*method)(A) const) {
        if (!_isOwn) return *this;
        _info.members.push_back(
            {std::move(name), MemberKind::Method, nullptr,
             [method](void* object, const Value& argument) {
                 return Value::Of((Self(object).*method)(argument.As<std::remove_cvref_t<A>>()));
             },
             &Value::TypeOf<std::remove_cvref_t<R>>(), &Value::TypeOf<std::remove_cvref_t<A>>()});
        return *this;
    }

    // A method that scene files can call, with or without an argument.
    template <class R, class C> Class& Operation(std::string name, R (C::*method)()) {
        if (!_isOwn) return *this;
        _info.operations.push_back(
            {std::move(name), nullptr, nullptr, nullptr,
             [method](void* object, const std::any&) { (void)(Self(object).*method)(); }});
        return *this;
    }
    template <class R, class C, class A> Class& Operation(std::string name, R (C::*method)(A)) {
        if (!_isOwn) return *this;
        using Argument = std::remove_cvref_t<A>;
        _info.operations.push_back(
            {std::move(name), &typeid(Argument),
             [](const Node& node, TemplateReader& reader) {
                 Argument argument{};
                 FieldType<Argument>::Read(node, argument, reader);
                 return std::any(std::move(argument));
             },
             [](const std::any& from, const CopyMap& copies) {
                 Argument argument{};
                 FieldType<Argument>::Copy(std::any_cast<const Argument&>(from), argument, copies);
                 return std::any(std::move(argument));
             },
             [method](void* object, const std::any& argument) {
                 (void)(Self(object).*method)(std::any_cast<const Argument&>(argument));
             }});
        return *this;
    }

private:
    static T& Self(void* object) {
        if constexpr (std::is_base_of_v<Component, T>) {
            return static_cast<T&>(*static_cast<Component*>(object));
        } else {
            return *static_cast<T*>(object);
        }
    }

    template <class Method> Class& AddGetter(std::string name, MemberKind kind, Method method) {
        if (!_isOwn) return *this;
        _info.members.push_back(
            {std::move(name), kind, [method](void* object) { return Value::Of((Self(object).*method)()); },
             nullptr, &Value::TypeOf<std::remove_cvref_t<std::invoke_result_t<Method, T&>>>()});
        return *this;
    }

    ClassInfo& _info;
    bool _isOwn = true;
};

} // namespace Kiln
