/*
 * Draws SVG text into a Bitmap of four bytes per pixel (red, green, blue, alpha) and reads the
 * alpha channel to find what is visible or opaque. Render has Cairo and librsvg paint a surface,
 * and CopyPixels brings it into the Bitmap's layout.
 */
#include "Bitmap.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <memory>

#include "velmora/base/Exception.h"

namespace Content {

namespace {

// Cairo stores a pixel as a native-endian 32-bit ARGB value.
void CopyPixels(cairo_surface_t* surface, Bitmap& picture) {
	// Cairo requires a flush before its pixels are read directly.
	cairo_surface_flush(surface);
	const unsigned char* source = cairo_image_surface_get_data(surface);
	const int stride = cairo_image_surface_get_stride(surface);
	for (int y = 0; y < picture.height; ++y) {
		// Rows are found by the stride, since Cairo may pad them.
		const auto* row = reinterpret_cast<const std::uint32_t*>(source + static_cast<std::ptrdiff_t>(y) * stride);
		std::uint8_t* target = picture.At(0, y);
		for (int x = 0; x < picture.width; ++x, target += 4) {
			// Shifting the value works on either byte order: 0x80402010 becomes 40 20 10 80.
			// Colours stay premultiplied by alpha, as Cairo keeps them.
			target[0] = static_cast<std::uint8_t>(row[x] >> 16);
			target[1] = static_cast<std::uint8_t>(row[x] >> 8);
			target[2] = static_cast<std::uint8_t>(row[x]);
			target[3] = static_cast<std::uint8_t>(row[x] >> 24);
		}
	}
}

} // namespace

// The size is computed from the members, so width and height must be declared before pixels.
Bitmap::Bitmap(int pictureWidth, int pictureHeight)
	: width(pictureWidth), height(pictureHeight), pixels(static_cast<std::size_t>(width) * height * 4) {}

Bitmap Render(const std::string& svg, int width, int height) {
	GError* error = nullptr;
	const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
		rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
	const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
		cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
	const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> canvas(cairo_create(surface.get()), cairo_destroy);
	const RsvgRectangle whole{0, 0, static_cast<double>(width), static_cast<double>(height)};
	if (!handle || !rsvg_handle_render_document(handle.get(), canvas.get(), &whole, &error)) {
		// Copied first, because g_clear_error frees the text.
		const std::string message = error ? error->message : "no reason given";
		g_clear_error(&error);
		throw FormatException("A drawing cannot be rendered: " + message);
	}
	Bitmap picture(width, height);
	CopyPixels(surface.get(), picture);
	return picture;
}

PixelArea VisibleArea(const Bitmap& picture) {
	// Starts inside out so that the first visible pixel sets every side. Right and bottom are
	// exclusive: a single pixel at (3, 5) gives 3, 5, 4, 6.
	PixelArea area{picture.width, picture.height, 0, 0};
	for (int y = 0; y < picture.height; ++y) {
		for (int x = 0; x < picture.width; ++x) {
			if (picture.At(x, y)[3] == 0) continue;
			area.left = std::min(area.left, x);
			area.top = std::min(area.top, y);
			area.right = std::max(area.right, x + 1);
			area.bottom = y + 1;
		}
	}
	// A fully transparent picture yields one pixel, so that the area is never empty.
	return area.right == 0 ? PixelArea{0, 0, 1, 1} : area;
}

// Holds one bit per 4x4 square, lowest bit first, with each row filled up to whole bytes. One
// pixel near the middle decides for its square. At a width of 37 there are 10 columns in 2 bytes,
// and column 9 reads x = 36 instead of 38, which would lie outside.
std::vector<std::uint8_t> OpaqueSquares(const Bitmap& picture) {
	const int columns = (picture.width + 3) / 4;
	const int rows = (picture.height + 3) / 4;
	const int rowBytes = (columns + 7) / 8;
	std::vector<std::uint8_t> squares(static_cast<std::size_t>(rowBytes) * rows);
	for (int row = 0; row < rows; ++row) {
		for (int column = 0; column < columns; ++column) {
			const int x = std::min(column * 4 + 2, picture.width - 1);
			const int y = std::min(row * 4 + 2, picture.height - 1);
			if (picture.At(x, y)[3] == 255)
				squares[static_cast<std::size_t>(row) * rowBytes + column / 8] |= 1 << (column % 8);
		}
	}
	return squares;
}

} // namespace Content
