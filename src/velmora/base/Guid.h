#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace velmora {

// A 128-bit universally unique identifier (UUID). Its string form has 36 characters in lower case:
// 0f8fad5b-d9cb-469f-a165-70867728950e.
class Guid {
public:
	// The empty id: all zeros.
	constexpr Guid() = default;
	constexpr Guid(std::uint64_t high, std::uint64_t low) : high(high), low(low) {}

	// A random id (version 4).
	static Guid New();

	constexpr bool isEmpty() const { return high == 0 && low == 0; }
	std::string ToText() const;

	friend constexpr auto operator<=>(const Guid&, const Guid&) = default;
	friend std::uint64_t KeyHash(const Guid& guid) { return guid.high ^ guid.low; }

private:
	std::uint64_t high = 0;
	std::uint64_t low = 0;
};

// Reads 32 hexadecimal digits of either case, with or without hyphens and outer braces.
bool TryParse(std::string_view text, Guid& value);

} // namespace velmora
