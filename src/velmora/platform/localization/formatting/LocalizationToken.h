#pragma once

#include "velmora/base/text/Format.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/base/time/TimeSpan.h"

#include <concepts>
#include <variant>

namespace velmora {

// A token stored for later use. Unlike FormatValue, it owns its value. Numbers and dates keep their type, so that
// format specifiers in the placeholder still work.
class LocalizationToken {
public:
	LocalizationToken() = default;
	template<class T>
		requires std::constructible_from<FormatValue, const T&>
	LocalizationToken(const T& token) {
		if constexpr (std::same_as<T, char>)
			value = std::string(1, token);
		else if constexpr (std::unsigned_integral<T> && !std::same_as<T, bool>)
			value = std::uint64_t{token};
		else if constexpr (std::constructible_from<Value, const T&>)
			value = token;
		else
			value = velmora::ToText(token);
	}

	FormatValue view() const {
		return std::visit([](const auto& held) { return FormatValue(held); }, value);
	}

private:
	using Value = std::variant<std::string, bool, std::int64_t, std::uint64_t, float, double, DateTime, TimeSpan>;
	Value value;
};

} // namespace velmora
