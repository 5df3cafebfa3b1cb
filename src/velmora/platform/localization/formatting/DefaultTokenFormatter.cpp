#include "velmora/platform/localization/formatting/DefaultTokenFormatter.h"

#include "velmora/base/text/FormatSpan.h"

namespace velmora {

std::string DefaultTokenFormatter::FormatTokens(std::string_view, std::string_view, std::string_view,
	std::string_view text, std::span<const FormatValue> args) const {
	const bool isPlain = !text.contains('{') && !text.contains('}');
	return isPlain ? std::string(text) : FormatSpan(Culture::Player, text, args);
}

std::string DefaultTokenFormatter::FormatMissingText(
	std::string_view key, std::string_view, std::span<const FormatValue>) const {
	return std::string(key);
}

} // namespace velmora
