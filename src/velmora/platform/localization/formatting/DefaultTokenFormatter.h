#pragma once

#include "velmora/platform/localization/formatting/ITokenFormatter.h"

namespace velmora {

// Replaces placeholders such as "{0}" or "{1,5:N0}" (composite formatting, see velmora/base/text/Format.h). Numbers are
// formatted for the device's region, not for the text's language. For a missing text, the key is shown.
class DefaultTokenFormatter : public ITokenFormatter {
public:
	std::string FormatTokens(std::string_view key, std::string_view requestedLanguageId,
		std::string_view textLanguageId, std::string_view text, std::span<const FormatValue> args) const override;
	std::string FormatMissingText(
		std::string_view key, std::string_view requestedLanguageId, std::span<const FormatValue> args) const override;
};

} // namespace velmora
