#pragma once

#include <exception>
#include <string>
#include <typeinfo>

// Finds the function that threw an error, for the log. Streams pass on only the error, because its handlers
// need nothing else.
namespace Kiln::Core {

// Returns where a function given to Subscribe or to an operator was written, such as
// "Quorvel::Weather::Start()::{lambda(int)#1}".
std::string PlaceOf(const std::type_info& function);

// Remembers which function threw the newest error. Older errors have already reached their subscribers.
void NoteThrower(const std::exception_ptr& error, const std::type_info& function);
// Returns the function that threw this error, or null if it isn't the newest one.
const std::type_info* ThrowerOf(const std::exception_ptr& error);

} // namespace Kiln::Core
