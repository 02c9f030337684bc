/*
 * Keeps the list of machines that are still in use. Dispose and the destructor both remove the
 * machine, and the second removal simply finds nothing.
 */
#include "ORBSDK.StateMachine/BaseMachine.h"

#include "Kiln/base/TypeName.h"

namespace Quorvel {

namespace {

std::vector<BaseMachine<>*> machines;

} // namespace

BaseMachine<>::BaseMachine() { machines.push_back(this); }

BaseMachine<>::~BaseMachine() { std::erase(machines, this); }

const std::vector<BaseMachine<>*>& BaseMachine<>::Machines() { return machines; }

// typeid gives the derived class here, except while the machine is being constructed or destroyed.
std::string BaseMachine<>::Name() const { return _name.empty() ? Kiln::ShortTypeName(typeid(*this)) : _name; }

void BaseMachine<>::Dispose() {
    _disposed = true;
    std::erase(machines, this);
}

} // namespace Quorvel
