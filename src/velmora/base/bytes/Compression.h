#pragma once

#include "velmora/base/Exception.h"

#include <string>
#include <string_view>

namespace velmora {

// Thrown for corrupt data, and for data that would decompress to more than the limit.
EXCEPTION(CompressionException, Exception);

constexpr std::size_t MaxUncompressedSize = 256 << 20;

// One-shot compression in memory. Binary data is passed in std::string.
std::string CompressBrotli(std::string_view bytes);
std::string DecompressBrotli(std::string_view bytes, std::size_t limit = MaxUncompressedSize);

std::string CompressGZip(std::string_view bytes);
std::string DecompressGZip(std::string_view bytes, std::size_t limit = MaxUncompressedSize);

} // namespace velmora
