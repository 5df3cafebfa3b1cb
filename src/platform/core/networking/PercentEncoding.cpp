/*
 * Encodes byte by byte: what the given test allows stays, and the rest becomes "%" and its hex
 * digits, so a space gives "%20".
 */
#include "platform/core/networking/PercentEncoding.h"

#include "base/bytes/Hash.h"

namespace Velmora {

std::string PercentEncoded(std::string_view text) {
	static constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
	return PercentEncoded(text, [](char character) { return plain.contains(character); });
}

std::string PercentEncoded(std::string_view text, bool (*isAllowed)(char character)) {
	std::string encoded;
	encoded.reserve(text.size());
	// Taken by reference, because the one-character view below needs the character's address.
	for (const char& character : text) {
		if (isAllowed(character))
			encoded += character;
		else
			encoded += "%" + ToHex(std::string_view(&character, 1));
	}
	return encoded;
}

} // namespace Velmora
