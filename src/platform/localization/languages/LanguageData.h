#pragma once

#include "base/collections/OrderedMap.h"

#include <string>

namespace Velmora::LocalizationInternal {

// The texts of one language by key.
using LanguageData = OrderedMap<std::string, std::string>;

// A language file carries its version under this key, beside the texts.
inline constexpr const char* VersionKey = "vqz_i18n_version";

} // namespace Velmora::LocalizationInternal
