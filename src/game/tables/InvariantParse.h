#pragma once

#include <cstdint>
#include <string_view>

namespace critters {

// Parses numbers in the cells of balance sheets, independent of the locale. The sign may come first or last; "." is the
// decimal point and "," separates thousands, so 1,5 is fifteen. Exponents are not allowed. Invalid text is logged as a
// warning and returns 0.
class InvariantParse {
public:
	static std::int8_t SByte(std::string_view text);
	static std::uint8_t Byte(std::string_view text);
	static std::uint16_t UShort(std::string_view text);
	static std::uint32_t UInt(std::string_view text);
	static std::uint64_t ULong(std::string_view text);
	static std::int32_t Int(std::string_view text);
	static std::int64_t Long(std::string_view text);
	static float Float(std::string_view text);
	static double Double(std::string_view text);
};

} // namespace critters
