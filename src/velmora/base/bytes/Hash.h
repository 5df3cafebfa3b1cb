#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace velmora {

// Stable hashes, for values that are stored, sent or compared, and the Base64 and hexadecimal encodings. Never use
// std::hash for those: its results depend on the standard library. Binary data is passed in std::string.

// Both hash the UTF-16 code units of a string. TextHash is a two-lane variant of djb2 that stops at a null character;
// NameHash is 32-bit FNV-1a.
std::int32_t TextHash(std::string_view text);
std::uint32_t NameHash(std::string_view text);

// 64 hexadecimal digits in upper case.
std::string Sha256Hex(std::string_view bytes);
std::string HmacSha256Base64(std::string_view key, std::string_view bytes);

std::string ToBase64(std::string_view bytes);
// White space is skipped. Throws FormatException for anything else that is not Base64.
std::string FromBase64(std::string_view text);

// Two digits a byte, in upper case.
std::string ToHex(std::string_view bytes);
// Takes both cases. Throws FormatException for anything but pairs of digits.
std::string FromHex(std::string_view text);

} // namespace velmora
