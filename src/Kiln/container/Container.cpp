#include "Kiln/container/Container.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"

#include <ranges>
#include <utility>

namespace Kiln {

std::shared_ptr<Container> Container::Make(std::shared_ptr<Container> parent) {
    return std::shared_ptr<Container>(new Container(std::move(parent)));
}

Container::~Container() {
    Dispose();
    // Frees the objects in reverse order, because a destructor may use what the constructor was given.
    for (Binding* binding : _made)
        binding->_instance.reset();
    while (!_kept.empty()) {
        const auto last = std::move(_kept.back());
        _kept.pop_back();
    }
}

const Container::Contract* Container::FindContract(std::type_index type, std::string_view id) const {
    const auto found = _contracts.find(type);
    if (found == _contracts.end()) return nullptr;
    // The last binding of a contract wins, so that an installer can replace what another one bound.
    for (const auto& contract : found->second | std::views::reverse)
        if (contract.binding->_id == id) return &contract;
    return nullptr;
}

std::shared_ptr<void> Container::Own(void* object, void (*destroy)(void*)) { return {object, destroy}; }

void Container::AddContract(const std::type_info& type, Contract contract) {
    _contracts[type].push_back(std::move(contract));
}

bool Container::Has(const std::type_info& type, std::string_view id) const {
    return FindContract(type, id) || (_parent && _parent->Has(type, id));
}

std::shared_ptr<void> Container::FindObject(std::type_index type, std::string_view id) {
    const auto* contract = FindContract(type, id);
    if (!contract) return _parent ? _parent->FindObject(type, id) : nullptr;
    const auto cast = contract->cast; // copied: making the instance may add bindings and move the contracts
    const auto object = InstanceOf(*contract->binding);
    return {object, object ? cast(object.get()) : nullptr};
}

std::shared_ptr<void> Container::GetObject(const std::type_info& type, const std::string& name,
                                           std::string_view id) {
    auto object = FindObject(type, id);
    if (object) return object;
    const std::string what = id.empty() ? name : name + " with the id \"" + std::string(id) + "\"";
    throw InvalidOperationError(what + (Has(type, id) ? " is bound to null." : " is not bound."));
}

std::shared_ptr<void> Container::InstanceOf(Binding& binding) {
    if (binding._instance) return binding._instance;
    if (std::exchange(binding._making, true))
        throw InvalidOperationError(binding._name + " needs itself to be constructed.");
    std::shared_ptr<void> made;
    ++_constructing;
    try {
        made = binding._make(*this);
    } catch (const std::exception& error) {
        --_constructing;
        binding._making = false;
        InjectNew(); // services that were made as arguments remain, and need their injection
        throw InvalidOperationError("Can't make " + binding._name + ": " + error.what());
    }
    --_constructing;
    binding._making = false;
    // The container keeps each object, because references to it are given out.
    if (std::ranges::find(_kept, made) == _kept.end()) _kept.push_back(made);
    if (binding._eachTime) return made;
    binding._instance = made;
    _made.push_back(&binding);
    if (binding._inject) _toInject.push_back(&binding);
    InjectNew();
    return made;
}

void Container::InjectNew() {
    // Finding the arguments of an injection function may make further services. These are injected before the
    // function is called, even if services need each other in a circle.
    while (_constructing == 0 && !_toInject.empty()) {
        Binding* binding = _toInject.front();
        _toInject.erase(_toInject.begin());
        try {
            binding->_inject(*this, binding->_instance.get());
        } catch (...) {
            LogError("the injection of " + binding->_name, std::current_exception());
            binding->_asInitializable = nullptr; // Initialize could fail without the injected services
        }
    }
}

void Container::MakeEager() {
    const auto bindings = _bindings;
    for (const auto& binding : bindings) {
        if (!binding->_atStart && !binding->_asInitializable) continue;
        if (binding->_eachTime) continue;
        RunSafely("the start of " + binding->_name, [&] { InstanceOf(*binding); });
    }
}

void Container::Initialize() {
    std::vector<Binding*> byOrder;
    for (const auto& binding : _bindings)
        if (binding->_instance && binding->_asInitializable) byOrder.push_back(binding.get());
    std::ranges::stable_sort(byOrder, {}, [](const Binding* binding) { return binding->_order; });
    for (Binding* binding : byOrder)
        RunSafely("Initialize of " + binding->_name,
                  [&] { binding->_asInitializable(binding->_instance.get())->Initialize(); });
}

void Container::Dispose() {
    if (std::exchange(_disposed, true)) return;
    const auto made = _made;
    for (Binding* binding : made | std::views::reverse) {
        if (!binding->_asDisposable) continue;
        RunSafely("Dispose of " + binding->_name,
                  [&] { binding->_asDisposable(binding->_instance.get())->Dispose(); });
    }
}

} // namespace Kiln
