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

// A setting that scene files can give. Objects are passed as void pointers: to the Component for components,
// to the object itself for everything else.
struct FieldInfo {
    std::string name;
    std::function<void(void* object, const Node& node, TemplateReader& reader)> read;
    std::function<void(const void* from, void* to, const CopyMap& copies)> copy;
};

// What views can bind to by name.
enum class MemberKind { Method, Field, Property };
struct MemberInfo {
    std::string name;
    MemberKind kind;
    std::function<Value(void* object)> get;                            // none when it takes an argument
    std::function<Value(void* object, const Value& argument)> convert; // for methods with one argument
    const std::type_info* type = nullptr;                              // of what it gives, as Value knows it
    const std::type_info* argument = nullptr;
};

// What buttons, toggles and animations can call by name.
struct OperationInfo {
    std::string name;
    const std::type_info* argument = nullptr; // null when it takes none
    std::function<std::any(const Node& node, TemplateReader& reader)> readArgument;
    std::function<std::any(const std::any& argument, const CopyMap& copies)> copyArgument;
    std::function<void(void* object, const std::any& argument)> call;
};

// What is known of one class. A class that can be named from outside lists it once, in its Describe:
//   void Silo::Describe(ClassInfo& info) {
//       Class<Silo>(info).Field("Capacity", &Silo::Capacity).Operation("Open", &Silo::Open);
//   }
class ClassInfo {
public:
    explicit ClassInfo(const std::type_info& type, std::string name) : type(type), name(std::move(name)) {}

    std::type_index type;
    std::string name;
    const ClassInfo* base = nullptr;
    std::function<std::shared_ptr<Component>()> create; // none for classes that are no components
    std::function<void(Component& component, Container& container)> inject;
    bool isGlobal = false;
    bool hasFrame = false;
    bool hasLateFrame = false;
    std::vector<FieldInfo> fields;
    std::vector<MemberInfo> members;
    std::vector<OperationInfo> operations;

    // Whether it is that class or derived from it.
    bool Is(const ClassInfo& other) const { return this == &other || (base && base->Is(other)); }

    // These look at the class first and then at its bases. Null when there is none.
    const FieldInfo* FindField(std::string_view fieldName) const;
    const MemberInfo* FindMember(std::string_view memberName, MemberKind kind) const;
    const MemberInfo* FindMember(std::string_view memberName) const;
    const OperationInfo* FindOperation(std::string_view operationName) const;
    // What there is to choose from, for messages: Names(&ClassInfo::fields).
    template <class Entry> std::string Names(std::vector<Entry> ClassInfo::* list) const {
        std::string names;
        for (const auto* info = this; info; info = info->base)
            for (const auto& entry : info->*list)
                names += (names.empty() ? "" : ", ") + entry.name;
        return names.empty() ? "none" : names;
    }

    // Runs the injection functions, the base class's first.
    void Inject(Component& component, Container& container) const;

    // The class that files call by this name, or null.
    static const ClassInfo* Find(std::string_view name);
    // The class of a service or record, by its actual type. Null when nothing is listed for it.
    static const ClassInfo* Find(const std::type_info& type);
};

namespace Detail {

void RegisterClass(const ClassInfo& (*get)());

template <class T> bool Overrides(void (T::*)()) { return !std::is_same_v<T, Component>; }

template <class T> ClassInfo MakeClassInfo();

} // namespace Detail

// What is known of the class T.
template <class T> const ClassInfo& ClassOf() {
    static const ClassInfo info = Detail::MakeClassInfo<T>();
    return info;
}

// Makes a class known by name; one static object beside the class's Describe:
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
        // Inherited ones are run by the class that declares them.
        if constexpr (HasOwnInjection<T>())
            info.inject = [](Component& component, Container& container) {
                container.Invoke<T>(static_cast<T&>(component), T::Injection);
            };
    }
    if constexpr (requires { &T::Describe; }) T::Describe(info);
    return info;
}

} // namespace Kiln::Detail
