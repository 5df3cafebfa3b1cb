#pragma once

#include "velmora/platform/localization/formatting/LocalizationToken.h"

#include <vector>

namespace velmora {

// A text key with its tokens, to be localized later. ToText returns the localized text, so it can itself be used as a
// token.
class LocalizationArguments {
public:
	LocalizationArguments() = default;
	// A key of only white space is treated as empty.
	explicit LocalizationArguments(std::string key, std::vector<LocalizationToken> tokens = {});

	const std::string& key() const { return key_; }
	const std::vector<LocalizationToken>& tokens() const { return tokens_; }
	std::string ToText() const;

private:
	std::string key_;
	std::vector<LocalizationToken> tokens_;
};

} // namespace velmora
