#pragma once

#include "velmora/base/Exception.h"

#include <string_view>

namespace velmora::Html {

// Argument checks for what the types cannot express. Mandatory arguments are references wherever possible.
namespace ArgChecker {

inline void AssertArgNotNullOrEmpty(std::string_view argument, const char* name) {
	if (argument.empty()) throw ArgumentException(std::string("The argument '") + name + "' must not be empty.");
}

template<class Pointer>
void AssertArgNotNull(const Pointer& argument, const char* name) {
	if (!argument) throw ArgumentException(std::string("The argument '") + name + "' must not be null.");
}

} // namespace ArgChecker

} // namespace velmora::Html
