#pragma once

#include "platform/localization/formatting/ITokenFormatter.h"

namespace Velmora {

// Composite formatting, "Level {0}" or "{1,5:N0}", as base/text/Format.h describes it. Numbers follow the device's
// region, not the text's language. A missing text shows as its key.
class DefaultTokenFormatter : public ITokenFormatter {
public:
	std::string FormatTokens(std::string_view key, std::string_view requestedLanguageId,
		std::string_view textLanguageId, std::string_view text, std::span<const FormatValue> args) const override;
	std::string FormatMissingText(
		std::string_view key, std::string_view requestedLanguageId, std::span<const FormatValue> args) const override;
};

} // namespace Velmora
