#pragma once

#include "platform/localization/formatting/LocalizationToken.h"

#include <vector>

namespace Velmora {

// A key and its tokens, to be localized later. Its text form is the localized text, so it can be a token itself.
class LocalizationArguments {
public:
	LocalizationArguments() = default;
	// A blank key is stored as the empty one.
	explicit LocalizationArguments(std::string key, std::vector<LocalizationToken> tokens = {});

	const std::string& key() const { return key_; }
	const std::vector<LocalizationToken>& tokens() const { return tokens_; }
	std::string ToText() const;

private:
	std::string key_;
	std::vector<LocalizationToken> tokens_;
};

} // namespace Velmora
