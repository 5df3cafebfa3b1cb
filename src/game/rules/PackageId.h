#pragma once

namespace critters {

// Players' saves lie in a folder of this name.
inline constexpr const char* PackageId = "com.velmora.critters";

} // namespace critters
