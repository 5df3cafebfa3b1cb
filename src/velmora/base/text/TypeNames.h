#pragma once

#include <string_view>
#include <type_traits>

namespace velmora {

// The name of a class as data: template addresses, log prefixes, analytics values and map keys. These strings are part
// of the game's data, so they are declared explicitly and never taken from RTTI.
struct TypeName {
	std::string_view shortName;
	// With the packages in front, like "catalog.modules.wallet.EarnCurrency".
	std::string_view fullName;
};

// Use inside the class: NAMED(WalletView); or with its package: NAMED(EarnCurrency, "catalog.modules.wallet").
// A class that is renamed later keeps the old name as data: write out the two lines of the macro.
#define NAMED(Class, ...)     \
	using NamedClass = Class; \
	static constexpr velmora::TypeName ClassName { #Class, __VA_OPT__(__VA_ARGS__ ".") #Class }

// Names are not inherited: each class needs its own NAMED.
template<class T>
constexpr TypeName NameOfType() {
	static_assert(std::is_same_v<typename T::NamedClass, T>, "this class needs a NAMED of its own");
	return T::ClassName;
}

} // namespace velmora
