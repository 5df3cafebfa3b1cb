#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace velmora {

// A picture in memory: rows from top to bottom, four bytes (red, green, blue, alpha) for each pixel.
struct Picture {
	int width = 0;
	int height = 0;
	std::vector<std::uint8_t> pixels;
};

// Reads and writes PNG files. Whatever a file holds (palette, grey, 16 bits), it is read as a Picture's four bytes.
// Both throw a std::runtime_error that names the file and the fault, also for more pixels than 4096 x 4096.
namespace Png {
Picture Read(const std::string& path);
Picture Decode(const std::uint8_t* bytes, std::size_t size);
void Write(const std::string& path, const Picture& picture);
} // namespace Png

} // namespace velmora
