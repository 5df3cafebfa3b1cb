#pragma once

namespace critters {

// Names of the parameters and clips of the fighters' animator, which are defined in content/fighters/Fighter.clips.
namespace FighterAnimation {

// Parameters.
inline constexpr const char* Offset = "offset";
inline constexpr const char* State = "state";
inline constexpr const char* Hurt = "hurt";
inline constexpr const char* Enraged = "enraged";
inline constexpr const char* Dead = "dead";
inline constexpr const char* Charging = "charging";

// Clips.
inline constexpr const char* Idle = "Idle";
inline constexpr const char* LevelUp = "LevelUP";
inline constexpr const char* Dismiss = "CritterDismiss";
inline constexpr const char* Catch = "CritterBall_catch";
inline constexpr const char* Flee = "Flee";

} // namespace FighterAnimation

} // namespace critters
