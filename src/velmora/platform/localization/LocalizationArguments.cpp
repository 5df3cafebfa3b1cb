#include "velmora/platform/localization/LocalizationArguments.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/Localizer.h"

namespace velmora {

LocalizationArguments::LocalizationArguments(std::string key, std::vector<LocalizationToken> tokens)
	: key_(IsBlank(key) ? std::string() : std::move(key)), tokens_(std::move(tokens)) {}

std::string LocalizationArguments::ToText() const { return Localizer::Localize(*this).text(); }

} // namespace velmora
