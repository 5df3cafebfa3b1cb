#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace velmora::LocalizationInternal {

// The texts of one language, by key.
using LanguageData = OrderedMap<std::string, std::string>;

// The key under which a language file stores its version.
inline constexpr const char* VersionKey = "vqz_i18n_version";

} // namespace velmora::LocalizationInternal
