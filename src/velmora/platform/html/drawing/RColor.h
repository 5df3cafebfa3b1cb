/*
 * Holds a colour in one 32-bit number; the accessors shift and mask single components out of it.
 */
#pragma once

#include <cstdint>
#include <string>

namespace velmora::Html {

// A colour as 0xAARRGGBB. Transparent black (0) also means "no colour".
struct RColor {
	std::uint32_t value = 0;

	static const RColor Empty, Transparent, Black, White, WhiteSmoke, LightGray;

	// Both throw ArgumentException when a component is not within 0 to 255.
	static RColor FromArgb(int red, int green, int blue) { return FromArgb(255, red, green, blue); }
	static RColor FromArgb(int alpha, int red, int green, int blue);

	int a() const { return static_cast<int>(value >> 24); }
	int r() const { return static_cast<int>(value >> 16 & 0xFF); }
	int g() const { return static_cast<int>(value >> 8 & 0xFF); }
	int b() const { return static_cast<int>(value & 0xFF); }
	// Stricter than being invisible: 0x00FFFFFF has alpha 0, so isVisible() is false, yet it is
	// not empty.
	bool isEmpty() const { return value == 0; }
	bool isVisible() const { return a() > 0; }

	// Compares the packed numbers, so alpha weighs most and blue least. RAdapter needs this order,
	// as colours are the keys of its pen and brush maps.
	auto operator<=>(const RColor&) const = default;
	std::string ToText() const;
};

inline constexpr RColor RColor::Empty{0};
inline constexpr RColor RColor::Transparent{0};
inline constexpr RColor RColor::Black{0xFF000000};
inline constexpr RColor RColor::White{0xFFFFFFFF};
inline constexpr RColor RColor::WhiteSmoke{0xFFF5F5F5};
inline constexpr RColor RColor::LightGray{0xFFD3D3D3};

} // namespace velmora::Html
