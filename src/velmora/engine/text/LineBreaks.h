#pragma once

#include "velmora/engine/text/TextTags.h"

namespace velmora {

// Finds the line break opportunities by Unicode's rules (UAX #14, through ICU): one entry per character, not 0 where a
// line may begin.
void FindLineBreaks(const std::vector<TextCharacter>& characters, std::vector<std::uint8_t>& breaks);

} // namespace velmora
