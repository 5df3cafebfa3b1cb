#pragma once

#include "base/Exception.h"

#include <string_view>

namespace Velmora::Html {

// What the types cannot promise. Arguments that must be there are references.
namespace ArgChecker {

inline void AssertArgNotNullOrEmpty(std::string_view argument, const char* name) {
	if (argument.empty()) throw ArgumentException(std::string("The argument '") + name + "' must not be empty.");
}

template<class Pointer>
void AssertArgNotNull(const Pointer& argument, const char* name) {
	if (!argument) throw ArgumentException(std::string("The argument '") + name + "' must not be null.");
}

} // namespace ArgChecker

} // namespace Velmora::Html
