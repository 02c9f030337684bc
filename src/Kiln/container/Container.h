#pragma once

#include "Kiln/base/Function.h"
#include "Kiln/base/TypeName.h"
#include "Kiln/container/Lifecycle.h"

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Kiln {

class Container;

// The text of a binding's id as a template argument: Named<SlerpManager, "CoinSlerps">.
template <std::size_t N> struct IdText {
    constexpr IdText(const char (&text)[N]) { std::copy_n(text, N, value); }
    char value[N];
};

// A dependency that is bound under an id.
template <class T, IdText Id> class Named {
public:
    explicit Named(T& object) : _object(&object) {}
    T& operator*() const { return *_object; }
    T* operator->() const { return _object; }

private:
    T* _object;
};

// Says how a service is made, and keeps it. The setters continue the line that binds it:
// container.Bind<AutoSaver>().AtStart();
class Binding {
public:
    // Made when the container starts, not on first use.
    Binding& AtStart() { return _atStart = true, *this; }
    // Made again for every injection, though its function may return the same object each time.
    Binding& EachTime() { return _eachTime = true, *this; }
    // Services with a lower order run their Initialize earlier.
    Binding& Order(int order) { return _order = order, *this; }
    // Found only by this id, or in a vector of all.
    Binding& WithId(std::string id) { return _id = std::move(id), *this; }

private:
    friend class Container;

    Function<std::shared_ptr<void>(Container&)> _make;
    IInitializable* (*_asInitializable)(void* object) = nullptr;
    IDisposable* (*_asDisposable)(void* object) = nullptr;
    void (*_inject)(Container& container, void* object) = nullptr;
    std::string _name; // class name, for messages
    std::string _id;
    bool _atStart = false;
    bool _eachTime = false;
    int _order = 0;

    std::shared_ptr<void> _instance;
    bool _making = false;
};

// Makes the game's services and gives them to each other. A service is a plain class; the container finds
// the arguments of its longest constructor by their types:
//   T&                          the service, which must be bound
//   T*                          the service, or null when it isn't bound
//   const std::vector<T*>&      everything bound to the interface, in order
//   const std::shared_ptr<T>&   the service, kept alive by the pointer
//   const Named<T, "Id">&       the service bound under that id
// A class may name a function that gets more services after construction, even ones that need it in turn:
//   static constexpr auto Injection = &GameService::Init;
//
// A child container asks its parent for what it doesn't bind itself.
class Container : public std::enable_shared_from_this<Container> {
public:
    static std::shared_ptr<Container> Make(std::shared_ptr<Container> parent = nullptr);
    ~Container();
    Container(const Container&) = delete;
    Container& operator=(const Container&) = delete;

    // Binds T and these interfaces to a single object, which T's constructor makes.
    template <class T, class... Interfaces> Binding& Bind();
    // The same, but the function makes the object and returns a shared pointer to it.
    template <class T, class... Interfaces, class F>
        requires std::is_invocable_v<F, Container&>
    Binding& Bind(F make);
    // The same, but Create() of a factory class makes the object. The container makes the factory.
    template <class T, class Factory, class... Interfaces> Binding& BindFactory();
    // Binds an object that already exists. One passed by reference must be kept alive by its owner.
    template <class T, class... Interfaces> Binding& BindInstance(std::shared_ptr<T> instance);
    template <class T, class... Interfaces> Binding& BindInstance(T& instance) {
        using Object = std::remove_const_t<T>;
        const std::shared_ptr<void> nobody;
        return BindInstance<Object, Interfaces...>(
            std::shared_ptr<Object>(nobody, const_cast<Object*>(&instance)));
    }
    // Requests for Asked get what is bound for Given.
    template <class Asked, class Given> Binding& BindAlias() {
        return Bind<Asked>(
                   [](Container& container) -> std::shared_ptr<Asked> { return container.Share<Given>(); })
            .EachTime();
    }
    // Runs an installer's InstallBindings(container).
    template <class Installer> void Install(Installer installer = {}) { installer.InstallBindings(*this); }

    template <class T> T& Get(std::string_view id = "") {
        return *static_cast<T*>(GetObject(typeid(T), TypeName<T>(), id).get());
    }
    template <class T> T* Find(std::string_view id = "") {
        return static_cast<T*>(FindObject(typeid(T), id).get());
    }
    // The same for a type that is known only at run time.
    std::shared_ptr<void> FindObject(std::type_index type, std::string_view id = "");
    template <class T> std::shared_ptr<T> Share(std::string_view id = "");
    template <class T> std::vector<T*> All();
    bool Has(const std::type_info& type, std::string_view id = "") const;

    // Returns a new object that the caller owns. The extra arguments are available only to its constructor
    // and its injection.
    template <class T, class... Extra> std::shared_ptr<T> Create(Extra&... extra);
    // Calls the function with its arguments found by type.
    template <class T, class... Arguments> void Invoke(T& object, void (T::*function)(Arguments...));

    // Makes the services needed from the start, in binding order. If one fails, logs the error and makes the
    // others.
    void MakeEager();
    // Then runs Initialize of all services made so far, by their Order and then in binding order.
    void Initialize();
    void Start() {
        MakeEager();
        Initialize();
    }
    // Runs Dispose of everything made here, last made first. Running tasks keep their objects in memory.
    void Dispose();

    const std::shared_ptr<Container>& Parent() const { return _parent; }

private:
    struct Contract {
        std::shared_ptr<Binding> binding;
        void* (*cast)(void* object); // converts to the requested type
    };
    template <class T> class ArgumentOf;

    explicit Container(std::shared_ptr<Container> parent) : _parent(std::move(parent)) {}

    template <class T, class... Interfaces>
    Binding& AddBinding(Function<std::shared_ptr<void>(Container&)> make);
    template <class T, class Interface> void AddContract(const std::shared_ptr<Binding>& binding);
    void AddContract(const std::type_info& type, Contract contract);
    template <class T, std::size_t... I> T* Construct(std::index_sequence<I...>);
    template <class T> std::shared_ptr<void> Construct();
    static std::shared_ptr<void> Own(void* object, void (*destroy)(void* object));
    template <class T> void RunInjection(T& object);
    template <class A> decltype(auto) Resolve();
    template <class T> void RegisterTasksOf(T& object, const std::shared_ptr<void>& owner);

    const Contract* FindContract(std::type_index type, std::string_view id) const;
    std::shared_ptr<void> GetObject(const std::type_info& type, const std::string& name, std::string_view id);
    std::shared_ptr<void> InstanceOf(Binding& binding);
    void InjectNew();

    std::shared_ptr<Container> _parent;
    std::unordered_map<std::type_index, std::vector<Contract>> _contracts;
    std::vector<std::shared_ptr<Binding>> _bindings;
    std::vector<Binding*> _made;              // in order of making
    std::vector<std::shared_ptr<void>> _kept; // objects to which references were given out, in that order
    std::vector<Binding*> _toInject;
    int _constructing = 0; // number of constructors that are running
    bool _disposed = false;
};

} // namespace Kiln

#include "Kiln/container/ContainerTemplates.h" // IWYU pragma: export
