#pragma once

#include "velmora/base/text/Format.h"

#include <span>

namespace velmora {

// Replaces the placeholders in localized texts, and determines what is shown for a missing text. To support another
// placeholder syntax, pass your own implementation to Localization::SetTokenFormatter.
class ITokenFormatter {
public:
	virtual ~ITokenFormatter() = default;

	// Throws FormatException when the placeholders do not match the tokens.
	virtual std::string FormatTokens(std::string_view key, std::string_view requestedLanguageId,
		std::string_view textLanguageId, std::string_view text, std::span<const FormatValue> args) const = 0;
	virtual std::string FormatMissingText(
		std::string_view key, std::string_view requestedLanguageId, std::span<const FormatValue> args) const = 0;
};

} // namespace velmora
