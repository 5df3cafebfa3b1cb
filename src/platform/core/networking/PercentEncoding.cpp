#include "platform/core/networking/PercentEncoding.h"

#include "base/Hash.h"

namespace Velmora {

std::string PercentEncoded(std::string_view text) {
	constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
	std::string encoded;
	encoded.reserve(text.size());
	for (const char& character : text) {
		if (plain.contains(character))
			encoded += character;
		else
			encoded += "%" + ToHex(std::string_view(&character, 1));
	}
	return encoded;
}

} // namespace Velmora
