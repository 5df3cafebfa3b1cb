#pragma once

#include <cstdint>
#include <string_view>

// Numbers in the cells of balance sheets: a sign before or after, "." as the decimal point, "," between thousands, so
// that 1,5 is fifteen; no exponent. What cannot be read is 0 and a warning, never a failure.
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
