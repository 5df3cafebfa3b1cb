#pragma once

#include "base/Exception.h"

#include <string>
#include <string_view>

// Thrown for damaged bytes, and for those that would unpack to more than the limit.
EXCEPTION(CompressionException, Exception);

constexpr std::size_t MaxUncompressedSize = 256 << 20;

// Whole bodies in memory; bytes travel in std::string.
std::string CompressBrotli(std::string_view bytes);
std::string DecompressBrotli(std::string_view bytes, std::size_t limit = MaxUncompressedSize);

std::string CompressGZip(std::string_view bytes);
std::string DecompressGZip(std::string_view bytes, std::size_t limit = MaxUncompressedSize);
// Whether the bytes begin as a GZip body does. Brotli has no mark of its own.
bool IsGZip(std::string_view bytes);
