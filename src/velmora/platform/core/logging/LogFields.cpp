#include "velmora/platform/core/logging/LogFields.h"

namespace velmora {

namespace {

// The character's group (symbol, digit or letter), then its code without case.
std::pair<int, int> RankOf(char character) {
	const int code = static_cast<unsigned char>(character);
	if (code >= 'A' && code <= 'Z') return {2, code + ('a' - 'A')};
	if ((code >= 'a' && code <= 'z') || code >= 0x80) return {2, code};
	return {code >= '0' && code <= '9' ? 1 : 0, code};
}

} // namespace

bool FieldOrder::operator()(std::string_view left, std::string_view right) const {
	for (std::size_t i = 0; i < std::min(left.size(), right.size()); ++i) {
		if (RankOf(left[i]) != RankOf(right[i])) return RankOf(left[i]) < RankOf(right[i]);
	}
	if (left.size() != right.size()) return left.size() < right.size();
	return left > right; // lower case first
}

} // namespace velmora
