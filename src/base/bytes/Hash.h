#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Hashes that are stored, sent or compared, and texts for bytes. std::hash must serve none of these: its results change
// with the library. Bytes travel in std::string.

// Both hash the UTF-16 units of a text. TextHash stops at a zero unit.
std::int32_t TextHash(std::string_view text);
std::uint32_t NameHash(std::string_view text);

// 64 digits in upper case.
std::string Sha256Hex(std::string_view bytes);
std::string HmacSha256Base64(std::string_view key, std::string_view bytes);

std::string ToBase64(std::string_view bytes);
// White space is skipped. Throws FormatException for anything else that is not Base64.
std::string FromBase64(std::string_view text);

// Two digits a byte, in upper case.
std::string ToHex(std::string_view bytes);
// Takes both cases. Throws FormatException for anything but pairs of digits.
std::string FromHex(std::string_view text);
