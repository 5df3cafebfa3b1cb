/*
 * Converts between PNG data and a Picture through libpng. Both ways of reading parse the header
 * first, from a file or from memory, then share Finish, which checks the size, allocates the
 * pixels and decodes into them. A failed libpng call becomes a std::runtime_error with the message
 * left in the image struct.
 */
#include "velmora/engine/picture/Png.h"

#include <png.h>

#include <stdexcept>

namespace velmora {

namespace {

// libpng's simplified API: it reports errors through this struct and needs no longjmp.
struct Image : png_image {
	Image() : png_image{} { version = PNG_IMAGE_VERSION; }
	~Image() { png_image_free(this); }
	Image(const Image&) = delete;
	Image& operator=(const Image&) = delete;
};

// Guards against decompression bombs: a file of a few bytes can claim any size.
constexpr std::uint64_t MaxPixels = 4096 * 4096;

Picture Finish(Image& image, const std::string& name) {
	// Checked before any pixels are allocated. The product is formed in 64 bits, since in 32 bits
	// 65536 x 65536 would wrap to 0 and pass.
	if (std::uint64_t{image.width} * image.height > MaxPixels) throw std::runtime_error(name + ": too many pixels");
	image.format = PNG_FORMAT_RGBA;
	Picture picture{static_cast<int>(image.width), static_cast<int>(image.height), {}};
	picture.pixels.resize(std::size_t{image.width} * image.height * 4);
	if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr))
		throw std::runtime_error(name + ": " + image.message);
	return picture;
}

} // namespace

Picture Png::Read(const std::string& path) {
	Image image;
	if (!png_image_begin_read_from_file(&image, path.c_str())) throw std::runtime_error(path + ": " + image.message);
	return Finish(image, path);
}

Picture Png::Decode(const std::uint8_t* bytes, std::size_t size) {
	Image image;
	if (!png_image_begin_read_from_memory(&image, bytes, size))
		throw std::runtime_error(std::string("PNG: ") + image.message);
	return Finish(image, "PNG");
}

void Png::Write(const std::string& path, const Picture& picture) {
	Image image;
	image.width = static_cast<png_uint_32>(picture.width);
	image.height = static_cast<png_uint_32>(picture.height);
	image.format = PNG_FORMAT_RGBA;
	// A row stride of 0 means tightly packed rows, so pixels must hold width x height x 4 bytes.
	if (!png_image_write_to_file(&image, path.c_str(), 0, picture.pixels.data(), 0, nullptr))
		throw std::runtime_error(path + ": " + image.message);
}

} // namespace velmora
