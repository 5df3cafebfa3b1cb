#include "velmora/platform/core/networking/PercentEncoding.h"

#include "velmora/base/bytes/Hash.h"

namespace velmora {

constexpr std::string_view Unreserved = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
constexpr std::string_view AlsoInSegments = ":@!$&'()*+,;=";

std::string PercentEncoded(std::string_view text) {
	return PercentEncoded(text, [](char each) { return Unreserved.contains(each); });
}

std::string PathSegment(std::string_view id) {
	return PercentEncoded(id, [](char each) { return Unreserved.contains(each) || AlsoInSegments.contains(each); });
}

std::string PercentEncoded(std::string_view text, bool (*isAllowed)(char character)) {
	std::string encoded;
	encoded.reserve(text.size());
	for (const char& character : text) {
		if (isAllowed(character))
			encoded += character;
		else
			encoded += "%" + ToHex(std::string_view(&character, 1));
	}
	return encoded;
}

} // namespace velmora
