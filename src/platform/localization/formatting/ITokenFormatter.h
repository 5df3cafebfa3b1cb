#pragma once

#include "base/text/Format.h"

#include <span>

namespace Velmora {

// Fills the placeholders of a localized text, and decides what is shown for a key that has none. A host that wants
// another placeholder syntax gives its own to Localization::SetTokenFormatter.
class ITokenFormatter {
public:
	virtual ~ITokenFormatter() = default;

	// Throws FormatException when text and tokens do not fit together.
	virtual std::string FormatTokens(std::string_view key, std::string_view requestedLanguageId,
		std::string_view textLanguageId, std::string_view text, std::span<const FormatValue> args) const = 0;
	virtual std::string FormatMissingText(
		std::string_view key, std::string_view requestedLanguageId, std::span<const FormatValue> args) const = 0;
};

} // namespace Velmora
