#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// Player profiles hold the number, so new values come at the end.
ENUM_OF(std::uint8_t, CharacterAge, Undefined, Baby, Adult);

constexpr bool IsBaby(CharacterAge age) { return age == CharacterAge::Baby; }
constexpr bool IsAdult(CharacterAge age) { return age == CharacterAge::Adult; }
constexpr bool IsDefined(CharacterAge age) { return age != CharacterAge::Undefined; }

} // namespace critters
