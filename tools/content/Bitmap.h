#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Content {

// Pixels in premultiplied RGBA, rows from the top.
struct Bitmap {
	int width = 0;
	int height = 0;
	std::vector<std::uint8_t> pixels;

	Bitmap() = default;
	Bitmap(int pictureWidth, int pictureHeight);

	const std::uint8_t* At(int x, int y) const { return &pixels[(static_cast<std::size_t>(y) * width + x) * 4]; }
	std::uint8_t* At(int x, int y) { return &pixels[(static_cast<std::size_t>(y) * width + x) * 4]; }
};

struct PixelArea {
	int left = 0;
	int top = 0;
	int right = 0; // the first column and row that no longer belong to it
	int bottom = 0;

	int width() const { return right - left; }
	int height() const { return bottom - top; }
};

// Draws a whole SVG document into a picture of that size.
Bitmap Render(const std::string& svg, int width, int height);

// The smallest area that holds every visible pixel; at least one pixel, also of an empty picture.
PixelArea VisibleArea(const Bitmap& picture);

// One bit for each square of 4 x 4 pixels, as AtlasRegion::opaque keeps it.
std::vector<std::uint8_t> OpaqueSquares(const Bitmap& picture);

} // namespace Content
