#pragma once

#include "base/records/TypeDescriptor.h"

#include <cstdint>
#include <string>
#include <string_view>

// A colour whose parts go from 0 to 1. In templates it stands by its name (see Palette.h), as #RRGGBB or #RRGGBBAA.
// JSON is forgiving: what is no colour there is white; see Color.cpp.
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

// Reads a name of the palette, or # and 3, 4, 6 or 8 hexadecimal digits; one digit per part stands for that digit
// doubled.
bool TryParse(std::string_view text, Color& color);

template<>
struct DescriptorOf<Color> {
	static const TypeDescriptor descriptor;
};
