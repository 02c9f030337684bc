#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/container/Container.h"
#include "Kiln/tasks/KeepAlive.h"

// How the container finds constructors and their arguments.
namespace Kiln {

// Stands for one argument of T's constructor. It converts to any reference, which it gets from the container.
template <class T> class Container::ArgumentOf {
public:
    explicit ArgumentOf(Container& container) : _container(container) {}

    // Not to T itself, because that would match the copy constructor.
    template <class U>
        requires(!std::is_same_v<std::remove_cv_t<U>, T>)
    operator U&() const {
        return _container.Resolve<U&>();
    }

private:
    Container& _container;
};

namespace Detail {

template <class A> struct Dependency {
    static constexpr bool isService = true;
};
template <class T> struct Dependency<T*> {
    static constexpr bool isService = false;
    static T* Find(Container& container) { return container.Find<T>(); }
};
template <class T> struct Dependency<std::vector<T*>> {
    static constexpr bool isService = false;
    static std::vector<T*> Find(Container& container) { return container.All<T>(); }
};
template <class T> struct Dependency<std::shared_ptr<T>> {
    static constexpr bool isService = false;
    static std::shared_ptr<T> Find(Container& container) { return container.Share<T>(); }
};
template <class T, IdText Id> struct Dependency<Named<T, Id>> {
    static constexpr bool isService = false;
    static Named<T, Id> Find(Container& container) { return Named<T, Id>(container.Get<T>(Id.value)); }
};

// Whether T can be constructed from this many arguments.
template <class T, std::size_t> using Repeat = T;
template <class T, class Argument, class Places> constexpr bool takesArguments = false;
template <class T, class Argument, std::size_t... I>
constexpr bool takesArguments<T, Argument, std::index_sequence<I...>> =
    __is_constructible(T, Repeat<Argument, I>...);

// The number of arguments of the longest constructor that takes only references and pointers.
template <class T, class Argument, std::size_t... Count>
constexpr std::size_t LongestConstructor(std::index_sequence<Count...>) {
    // The members of a plain struct aren't constructor arguments.
    if constexpr (std::is_aggregate_v<T> && std::is_default_constructible_v<T>) return 0;
    static_assert((takesArguments<T, Argument, std::make_index_sequence<Count>> || ...),
                  "No constructor takes only references to services.");
    std::size_t longest = 0;
    ((longest = takesArguments<T, Argument, std::make_index_sequence<Count>> ? Count : longest), ...);
    return longest;
}

// The class that declares a member function.
template <class C, class... A> std::type_identity<C> ClassOfMember(void (C::*)(A...));

// Whether the class itself, and not a base of it, names an injection function.
template <class T> constexpr bool HasOwnInjection() {
    if constexpr (requires { T::Injection; }) {
        return std::is_same_v<decltype(ClassOfMember(T::Injection)), std::type_identity<T>>;
    } else {
        return false;
    }
}
// Refuses to compile a class that has an Init or Construct function but no Injection: nothing would call the
// function, and its services would stay null.
template <class T> constexpr void CheckInjection() {
    using Own = std::type_identity<T>;
    constexpr bool hasFunction = requires {
        { ClassOfMember(&T::Init) } -> std::same_as<Own>;
    } || requires {
        { ClassOfMember(&T::Construct) } -> std::same_as<Own>;
    };
    static_assert(HasOwnInjection<T>() || !hasFunction,
                  "Init or Construct is only called with: static constexpr auto Injection = &T::Init;");
}

} // namespace Detail

// Returns the argument for a parameter of type A: a service by reference, or a small value such as a list.
template <class A> decltype(auto) Container::Resolve() {
    using T = std::remove_cvref_t<A>;
    static_assert(requires { sizeof(T); }, "The header of this service must be included here.");
    if constexpr (std::is_same_v<T, Container>) {
        return static_cast<Container&>(*this);
    } else if constexpr (Detail::Dependency<T>::isService) {
        return static_cast<T&>(Get<T>());
    } else if constexpr (std::is_reference_v<A>) {
        // The constructor may keep this reference, so the value lives as long as the container.
        auto value = std::make_shared<T>(Detail::Dependency<T>::Find(*this));
        _kept.push_back(value);
        return static_cast<T&>(*value);
    } else {
        return Detail::Dependency<T>::Find(*this);
    }
}

template <class T, class... Arguments> void Container::Invoke(T& object, void (T::*function)(Arguments...)) {
    static_assert(((std::is_reference_v<Arguments> || !Detail::Dependency<Arguments>::isService) && ...),
                  "A service is taken by reference.");
    (object.*function)(Resolve<std::remove_cvref_t<Arguments>>()...);
}

template <class T, std::size_t... I> T* Container::Construct(std::index_sequence<I...>) {
    return new T((void(I), ArgumentOf<T>(*this))...);
}

template <class T> std::shared_ptr<void> Container::Construct() {
    constexpr std::size_t most = 24;
    constexpr auto count = Detail::LongestConstructor<T, ArgumentOf<T>>(std::make_index_sequence<most>());
    T* object = Construct<T>(std::make_index_sequence<count>());
    const auto owner = Own(object, [](void* made) { delete static_cast<T*>(made); });
    RegisterTasksOf(*object, owner);
    return owner;
}

template <class T> void Container::RunInjection(T& object) {
    Detail::CheckInjection<T>();
    if constexpr (requires { T::Injection; }) {
        using Declaring = typename decltype(Detail::ClassOfMember(T::Injection))::type;
        Invoke<Declaring>(object, T::Injection);
    }
}

template <class T, class Interface> void Container::AddContract(const std::shared_ptr<Binding>& binding) {
    static_assert(std::is_convertible_v<T*, Interface*>, "The class does not have this interface.");
    AddContract(typeid(Interface), {binding, [](void* object) -> void* {
                                        return const_cast<std::remove_const_t<Interface>*>(
                                            static_cast<Interface*>(static_cast<T*>(object)));
                                    }});
}

template <class T, class... Interfaces>
Binding& Container::AddBinding(Function<std::shared_ptr<void>(Container&)> make) {
    const auto binding = std::make_shared<Binding>();
    binding->_make = std::move(make);
    binding->_name = TypeName<T>();
    if constexpr (std::is_convertible_v<T*, IInitializable*>)
        binding->_asInitializable = [](void* object) -> IInitializable* { return static_cast<T*>(object); };
    if constexpr (std::is_convertible_v<T*, IDisposable*>)
        binding->_asDisposable = [](void* object) -> IDisposable* { return static_cast<T*>(object); };
    _bindings.push_back(binding);
    AddContract<T, T>(binding);
    (AddContract<T, Interfaces>(binding), ...);
    return *binding;
}

// Lets the tasks of an object keep it in memory, and with it the container whose services it uses.
template <class T> void Container::RegisterTasksOf(T& object, const std::shared_ptr<void>& owner) {
    RegisterKeepAlive(BeginOf(object), sizeof(T), owner, weak_from_this());
}

template <class T, class... Interfaces> Binding& Container::Bind() {
    auto& binding =
        AddBinding<T, Interfaces...>([](Container& container) { return container.Construct<T>(); });
    binding._inject = [](Container& container, void* object) {
        container.RunInjection(*static_cast<T*>(object));
    };
    return binding;
}

template <class T, class... Interfaces, class F>
    requires std::is_invocable_v<F, Container&>
Binding& Container::Bind(F make) {
    return AddBinding<T, Interfaces...>([make](Container& container) -> std::shared_ptr<void> {
        const std::shared_ptr<T> made = make(container);
        // An object made elsewhere may be registered already.
        if (made && !KeepAliveOf(*made)) container.RegisterTasksOf(*made, made);
        return made;
    });
}

template <class T, class Factory, class... Interfaces> Binding& Container::BindFactory() {
    return Bind<T, Interfaces...>(
        [](Container& container) -> std::shared_ptr<T> { return container.Create<Factory>()->Create(); });
}

template <class T, class... Interfaces> Binding& Container::BindInstance(std::shared_ptr<T> instance) {
    auto& binding = AddBinding<T, Interfaces...>(nullptr);
    // The container neither initialises nor disposes an object that it hasn't made.
    binding._asInitializable = nullptr;
    binding._asDisposable = nullptr;
    binding._instance = std::move(instance);
    return binding;
}

template <class T> std::shared_ptr<T> Container::Share(std::string_view id) {
    return std::static_pointer_cast<T>(GetObject(typeid(T), TypeName<T>(), id));
}

template <class T> std::vector<T*> Container::All() {
    std::vector<T*> all;
    const auto found = _contracts.find(typeid(T));
    if (found == _contracts.end()) return _parent ? _parent->All<T>() : all;
    for (const auto& contract : std::vector(found->second))
        all.push_back(static_cast<T*>(contract.cast(InstanceOf(*contract.binding).get())));
    return all;
}

template <class T, class... Extra> std::shared_ptr<T> Container::Create(Extra&... extra) {
    if constexpr (sizeof...(Extra) > 0) {
        // The child doesn't own its parent, because the parent may keep the new object and so the child.
        const auto child = Make(std::shared_ptr<Container>(std::shared_ptr<void>(), this));
        (child->BindInstance(extra), ...);
        // Keeps the child container as long as the object, which may still use its services.
        const auto both = std::make_shared<std::pair<std::shared_ptr<Container>, std::shared_ptr<void>>>(
            child, child->template Construct<T>());
        const std::shared_ptr<T> made(both, static_cast<T*>(both->second.get()));
        RegisterTasksOf(*made, made);
        child->RunInjection(*made);
        return made;
    } else {
        const auto made = std::static_pointer_cast<T>(Construct<T>());
        RunInjection(*made);
        return made;
    }
}

} // namespace Kiln
