#pragma once

#include "velmora/base/Exception.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

namespace velmora {

// Serialization for binary files: little-endian numbers, and strings prefixed by their length as a varint.

template<class T>
std::string NumberBytes(T value) {
	std::string bytes;
	for (std::size_t index = 0; index < sizeof(T); ++index) bytes += static_cast<char>(value >> (8 * index));
	return bytes;
}

inline std::string TextBytes(std::string_view text) {
	std::string bytes;
	std::size_t length = text.size();
	for (; length >= 0x80; length >>= 7) bytes += static_cast<char>(length | 0x80);
	return bytes + static_cast<char>(length) + std::string(text);
}

// Reads such files. Throws FormatException instead of reading past the end.
class ByteReader {
public:
	explicit ByteReader(std::string_view bytes) : rest(bytes) {}

	std::uint8_t ReadByte() { return static_cast<std::uint8_t>(Take(1).front()); }

	template<class T>
	T ReadNumber() {
		std::uint64_t value = 0;
		for (std::size_t index = 0; index < sizeof(T); ++index) value |= std::uint64_t{ReadByte()} << (8 * index);
		return static_cast<T>(value);
	}

	std::string ReadText() {
		std::size_t length = 0;
		for (int shift = 0; shift < 32; shift += 7) {
			const std::uint8_t byte = ReadByte();
			length |= std::size_t{byte & 0x7Fu} << shift;
			if (byte < 0x80) return std::string(Take(length));
		}
		throw FormatException("A text's length has too many bytes.");
	}

private:
	std::string_view Take(std::size_t count) {
		if (count > rest.size()) throw FormatException("Unable to read beyond the end of the stream.");
		return std::exchange(rest, rest.substr(count)).substr(0, count);
	}

	std::string_view rest;
};

} // namespace velmora
