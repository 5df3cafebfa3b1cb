#pragma once

#include "velmora/base/records/TypeDescriptor.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace velmora {

// An RGBA colour with channels from 0 to 1. Templates write it by name (see Palette.h), as #RRGGBB or as #RRGGBBAA. In
// JSON, an invalid colour is read as white; see Color.cpp.
struct Color {
	float red = 1;
	float green = 1;
	float blue = 1;
	float alpha = 1;

	bool operator==(const Color&) const = default;

	// The colour 0xRRGGBB.
	static constexpr Color Of(std::uint32_t hexadecimal, float alpha = 1) {
		return {static_cast<float>(hexadecimal >> 16 & 0xFF) / 255, static_cast<float>(hexadecimal >> 8 & 0xFF) / 255,
			static_cast<float>(hexadecimal & 0xFF) / 255, alpha};
	}
	constexpr Color WithAlpha(float other) const { return {red, green, blue, other}; }

	// #RRGGBB, with two more digits unless alpha is 1.
	std::string ToText() const;

	static const Color White;
	static const Color Clear;
};

inline constexpr Color Color::White{};
inline constexpr Color Color::Clear{0, 0, 0, 0};

// Parses a palette name, or # and 3, 4, 6 or 8 hexadecimal digits; in the short forms each digit is doubled.
bool TryParse(std::string_view text, Color& color);

template<>
struct DescriptorOf<Color> {
	static const TypeDescriptor descriptor;
};

} // namespace velmora
