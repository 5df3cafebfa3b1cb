#pragma once

#include "engine/text/TextTags.h"

// Before which characters a line may begin, by the rules that Unicode has for all languages: one number for each
// character, 0 where it may not.
void FindLineBreaks(const std::vector<TextCharacter>& characters, std::vector<std::uint8_t>& breaks);
