#pragma once

#include "base/Enum.h"

namespace Velmora {

// The languages known by name. Hosts may have stored these numbers, so later languages come after Unknown.
ENUM(LanguageEnum, English, Portuguese, ChineseSimplified, ChineseTraditional, Japanese, Spanish, Korean, Italian,
	Turkish, French, German, Russian, Arabic, Romanian, Ukrainian, Unknown, Swedish, Norwegian);

} // namespace Velmora
