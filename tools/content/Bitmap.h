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

// A rectangle in whole pixels.
struct PixelArea {
	int left = 0;
	int top = 0;
	int right = 0; // right and bottom are exclusive
	int bottom = 0;

	int width() const { return right - left; }
	int height() const { return bottom - top; }
};

// Rasterizes an SVG document at the given size.
Bitmap Render(const std::string& svg, int width, int height);

// The bounding box of all pixels that are not fully transparent; one pixel for an empty picture.
PixelArea VisibleArea(const Bitmap& picture);

// The hit-test mask of AtlasRegion::opaque: one bit for each block of 4 x 4 pixels.
std::vector<std::uint8_t> OpaqueSquares(const Bitmap& picture);

} // namespace Content
