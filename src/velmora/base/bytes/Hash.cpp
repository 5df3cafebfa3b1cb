#include "velmora/base/bytes/Hash.h"

#include "velmora/base/Exception.h"

#include <algorithm>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/sha.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace velmora {

template<class Take>
static void ForEachUtf16Unit(std::string_view text, Take take) {
	for (std::size_t offset = 0; offset < text.size();) {
		UChar32 character = 0;
		U8_NEXT_OR_FFFD(text.data(), offset, text.size(), character);
		if (U_IS_BMP(character)) {
			take(static_cast<std::uint32_t>(character));
		} else {
			take(static_cast<std::uint32_t>(U16_LEAD(character)));
			take(static_cast<std::uint32_t>(U16_TRAIL(character)));
		}
	}
}

std::int32_t TextHash(std::string_view text) {
	std::uint32_t lane = 5381;
	std::uint32_t otherLane = 5381;
	std::size_t units = 0;
	ForEachUtf16Unit(text.substr(0, text.find('\0')), [&](std::uint32_t unit) {
		lane = (lane * 33) ^ unit;
		std::swap(lane, otherLane);
		++units;
	});
	if (units % 2 == 1) std::swap(lane, otherLane);
	return static_cast<std::int32_t>(lane + otherLane * 1'566'083'941);
}

std::uint32_t NameHash(std::string_view text) {
	std::uint32_t hash = 2'166'136'261;
	ForEachUtf16Unit(text, [&](std::uint32_t unit) { hash = (hash ^ unit) * 16'777'619; });
	return hash;
}

static const unsigned char* Bytes(std::string_view bytes) {
	return reinterpret_cast<const unsigned char*>(bytes.data());
}

static unsigned char* Bytes(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

std::string Sha256Hex(std::string_view bytes) {
	std::string digest(SHA256_DIGEST_LENGTH, '\0');
	SHA256(Bytes(bytes), bytes.size(), Bytes(digest));
	return ToHex(digest);
}

std::string HmacSha256Base64(std::string_view key, std::string_view bytes) {
	std::string digest(SHA256_DIGEST_LENGTH, '\0');
	HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), Bytes(bytes), bytes.size(), Bytes(digest), nullptr);
	return ToBase64(digest);
}

std::string ToBase64(std::string_view bytes) {
	std::string text((bytes.size() + 2) / 3 * 4, '\0');
	EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()));
	return text;
}

std::string FromBase64(std::string_view text) {
	std::string digits(text);
	std::erase_if(digits, [](char each) { return each == ' ' || each == '\t' || each == '\r' || each == '\n'; });

	constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
	const std::size_t end = std::min(digits.find_first_not_of(alphabet), digits.size());
	const std::size_t padding = digits.size() - end;
	if (digits.size() % 4 != 0 || padding > 2 ||
		std::string_view(digits).substr(end) != std::string_view("==", padding)) {
		throw FormatException("the text is not Base64");
	}
	std::string bytes(digits.size() / 4 * 3, '\0');
	EVP_DecodeBlock(Bytes(bytes), Bytes(std::string_view(digits)), static_cast<int>(digits.size()));
	bytes.resize(bytes.size() - padding);
	return bytes;
}

std::string ToHex(std::string_view bytes) {
	constexpr char digits[] = "0123456789ABCDEF";
	std::string text;
	text.reserve(2 * bytes.size());
	for (const char each : bytes) {
		const auto byte = static_cast<unsigned char>(each);
		text += digits[byte >> 4];
		text += digits[byte & 15];
	}
	return text;
}

static int HexDigit(char digit) {
	if (digit >= '0' && digit <= '9') return digit - '0';
	const char upper = static_cast<char>(digit & ~0x20);
	return upper >= 'A' && upper <= 'F' ? upper - 'A' + 10 : -1;
}

std::string FromHex(std::string_view text) {
	std::string bytes;
	for (std::size_t offset = 0; offset < text.size(); offset += 2) {
		const int high = HexDigit(text[offset]);
		const int low = offset + 1 < text.size() ? HexDigit(text[offset + 1]) : -1;
		if (high < 0 || low < 0) throw FormatException("the text is not made of pairs of hexadecimal digits");
		bytes += static_cast<char>(high << 4 | low);
	}
	return bytes;
}

} // namespace velmora
