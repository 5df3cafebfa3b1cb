#include "velmora/base/Guid.h"

#include "velmora/base/Exception.h"
#include "velmora/base/random/SeededGuids.h"
#include "velmora/base/text/Text.h"

#include <charconv>
#include <fmt/format.h>
#include <openssl/rand.h>

namespace velmora {

Guid Guid::New() {
	std::uint64_t halves[2];
	if (!SeededGuids::Draw(halves) && RAND_bytes(reinterpret_cast<unsigned char*>(halves), sizeof(halves)) != 1) {
		throw InvalidOperationException("the system gives no random numbers");
	}
	constexpr std::uint64_t version = 0x4000;
	constexpr std::uint64_t variant = 0x8000'0000'0000'0000;
	return Guid((halves[0] & ~0xF000ULL) | version, (halves[1] >> 2) | variant);
}

std::string Guid::ToText() const {
	return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", high >> 32, high >> 16 & 0xFFFF, high & 0xFFFF, low >> 48,
		low & 0xFFFF'FFFF'FFFF);
}

static bool ReadHalf(std::string_view digits, std::uint64_t& half) {
	const auto [end, error] = std::from_chars(digits.begin(), digits.end(), half, 16);
	return error == std::errc() && end == digits.end();
}

bool TryParse(std::string_view text, Guid& value) {
	text = Trim(text);
	if (text.starts_with('{') && text.ends_with('}')) text = text.substr(1, text.size() - 2);
	std::string digits(text);
	if (text.size() == 36 && text[8] == '-' && text[13] == '-' && text[18] == '-' && text[23] == '-') {
		digits = Replace(text, "-", "");
	}
	std::uint64_t high = 0;
	std::uint64_t low = 0;
	if (digits.size() != 32 || !ReadHalf(std::string_view(digits).substr(0, 16), high) ||
		!ReadHalf(std::string_view(digits).substr(16), low)) {
		return false;
	}
	value = Guid(high, low);
	return true;
}

} // namespace velmora
