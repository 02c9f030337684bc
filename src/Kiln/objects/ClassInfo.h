#pragma once

#include "Kiln/objects/Component.h"

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

namespace Kiln {

class Container;
class CopyMap;
class Node;
class TemplateReader;
class Value;

// A field that scene files can set. The void pointers point to the Component base of a component, and to the
// object itself for everything else.
struct FieldInfo {
    std::string name;
    std::function<void(void* object, const Node& node, TemplateReader& reader)> read;
    std::function<void(const void* from, void* to, const CopyMap& copies)> copy;
};

// Kinds of members that views can bind to by name.
enum class MemberKind { Method, Field, Property };
struct MemberInfo {
    std::string name;
    MemberKind kind;
    std::function<Value(void* object)> get;                            // empty for methods with an argument
    std::function<Value(void* object, const Value& argument)> convert; // for methods with one argument
    const std::type_info* type = nullptr;                              // result type, from Value::TypeOf
    const std::type_info* argument = nullptr;
};

// A method that buttons, toggles and animations can call by name.
struct OperationInfo {
    std::string name;
    const std::type_info* argument = nullptr; // null when it takes none
    std::function<std::any(const Node& node, TemplateReader& reader)> readArgument;
    std::function<std::any(const std::any& argument, const CopyMap& copies)> copyArgument;
    std::function<void(void* object, const std::any& argument)> call;
};

// Describes a class at run time. A class that scene files can name lists its members in its Describe:
//   void Silo::Describe(ClassInfo& info) {
//       Class<Silo>(info).Field("Capacity", &Silo::Capacity).Operation("Open", &Silo::Open);
//   }
class ClassInfo {
public:
    explicit ClassInfo(const std::type_info& type, std::string name) : type(type), name(std::move(name)) {}

    std::type_index type;
    std::string name;
    const ClassInfo* base = nullptr;
    std::function<std::shared_ptr<Component>()> create; // empty for abstract classes and non-components
    std::function<void(Component& component, Container& container)> inject;
    bool isGlobal = false;
    bool hasFrame = false;
    bool hasLateFrame = false;
    std::vector<FieldInfo> fields;
    std::vector<MemberInfo> members;
    std::vector<OperationInfo> operations;

    // Whether this is the other class or derived from it.
    bool Is(const ClassInfo& other) const { return this == &other || (base && base->Is(other)); }

    // These search the class first and then its bases. They return null if nothing has this name.
    const FieldInfo* FindField(std::string_view fieldName) const;
    const MemberInfo* FindMember(std::string_view memberName, MemberKind kind) const;
    const MemberInfo* FindMember(std::string_view memberName) const;
    const OperationInfo* FindOperation(std::string_view operationName) const;
    // Lists the available names for error messages, as in Names(&ClassInfo::fields).
    template <class Entry> std::string Names(std::vector<Entry> ClassInfo::* list) const {
        std::string names;
        for (const auto* info = this; info; info = info->base)
            for (const auto& entry : info->*list)
                names += (names.empty() ? "" : ", ") + entry.name;
        return names.empty() ? "none" : names;
    }

    // Runs the injection functions, the base class's first.
    void Inject(Component& component, Container& container) const;

    // The class that has this name in scene files, or null.
    static const ClassInfo* Find(std::string_view name);
    // The class of a service or record, by its dynamic type. Null if the class isn't Listed.
    static const ClassInfo* Find(const std::type_info& type);
};

namespace Detail {

void RegisterClass(const ClassInfo& (*get)());

template <class T> bool Overrides(void (T::*)()) { return !std::is_same_v<T, Component>; }

template <class T> ClassInfo MakeClassInfo();

} // namespace Detail

// The ClassInfo of T, made on first use.
template <class T> const ClassInfo& ClassOf() {
    static const ClassInfo info = Detail::MakeClassInfo<T>();
    return info;
}

// Registers a class under its name, by one static object beside the class's Describe:
//   static const Listed<Silo> listed;
template <class T> struct Listed {
    Listed() { Detail::RegisterClass(&ClassOf<T>); }
};

} // namespace Kiln

#include "Kiln/container/ContainerTemplates.h" // IWYU pragma: export

namespace Kiln::Detail {

template <class T> ClassInfo MakeClassInfo() {
    ClassInfo info(typeid(T), TypeName<T>());
    if constexpr (std::is_base_of_v<Component, T>) {
        if constexpr (!std::is_abstract_v<T>) info.create = [] { return std::make_shared<T>(); };
        info.isGlobal = std::is_base_of_v<Global, T>;
        info.hasFrame = Overrides(&T::OnFrame);
        info.hasLateFrame = Overrides(&T::OnLateFrame);
        CheckInjection<T>();
        // An inherited injection function is run by the class that declares it.
        if constexpr (HasOwnInjection<T>())
            info.inject = [](Component& component, Container& container) {
                container.Invoke<T>(static_cast<T&>(component), T::Injection);
            };
    }
    if constexpr (requires { &T::Describe; }) T::Describe(info);
    return info;
}

} // namespace Kiln::Detail
