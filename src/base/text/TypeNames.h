#pragma once

#include <string_view>
#include <type_traits>

// The name of a class as data: template addresses, log prefixes, analytics values and map keys. These texts are part of
// the game's data, so they are written down and never taken from the compiler.
struct TypeName {
	std::string_view shortName;
	// With the packages in front, like "catalog.modules.wallet.EarnCurrency".
	std::string_view fullName;
};

// Stands inside the class: NAMED(WalletView); or with its package: NAMED(EarnCurrency, "catalog.modules.wallet").
#define NAMED(Class, ...)     \
	using NamedClass = Class; \
	static constexpr ::TypeName ClassName { #Class, __VA_OPT__(__VA_ARGS__ ".") #Class }

// A class has only the name that stands in itself, none from its base.
template<class T>
constexpr TypeName NameOfType() {
	static_assert(std::is_same_v<typename T::NamedClass, T>, "this class needs a NAMED of its own");
	return T::ClassName;
}
