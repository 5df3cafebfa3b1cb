#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace velmora {

// JPEG compression, on any thread.
namespace Jpeg {
// Takes rows from top to bottom, three bytes (red, green, blue) for each pixel, without padding. The quality goes from
// 1 to 100. Throws a std::runtime_error that names the fault.
std::string Encode(std::span<const std::uint8_t> rgb, int width, int height, int quality);
} // namespace Jpeg

} // namespace velmora
