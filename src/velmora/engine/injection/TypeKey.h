#pragma once

#include <string_view>

namespace velmora {

// A run-time type id. Its text comes from the compiler and is only for error messages.
using TypeKey = const std::string_view*;

template<class T>
struct TypeKeyOf {
	static constexpr std::string_view Text() {
		std::string_view text = __PRETTY_FUNCTION__;
		text.remove_prefix(text.find("T = ") + 4);
		return text.substr(0, text.find(']'));
	}
	static constexpr std::string_view text = Text();
	static constexpr TypeKey key = &text;
};

} // namespace velmora
