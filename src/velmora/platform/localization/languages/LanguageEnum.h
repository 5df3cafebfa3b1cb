#pragma once

#include "velmora/base/Enum.h"

namespace velmora {

// The known languages. The numbers may be stored on devices, so new languages must be added at the end.
ENUM(LanguageEnum, English, Portuguese, ChineseSimplified, ChineseTraditional, Japanese, Spanish, Korean, Italian,
	Turkish, French, German, Russian, Arabic, Romanian, Ukrainian, Unknown, Swedish, Norwegian);

} // namespace velmora
