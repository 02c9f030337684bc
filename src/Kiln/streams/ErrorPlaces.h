#pragma once

#include <exception>
#include <string>
#include <typeinfo>

// Whose function an error came from, for the log. Streams pass on nothing but the error: whoever handles it
// needs no more.
namespace Kiln::Core {

// Where the function stands that was given to Subscribe or to an operator, such as
// "Quorvel::Weather::Start()::{lambda(int)#1}".
std::string PlaceOf(const std::type_info& function);

// Keeps in mind whose function has thrown the newest error. Older ones have reached their subscribers
// already.
void NoteThrower(const std::exception_ptr& error, const std::type_info& function);
// The function that has thrown this error; null when it was none, or too long ago.
const std::type_info* ThrowerOf(const std::exception_ptr& error);

} // namespace Kiln::Core
