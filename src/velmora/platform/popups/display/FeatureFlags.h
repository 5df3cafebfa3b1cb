#pragma once

namespace velmora::Popups::FeatureFlags {

// Compile-time feature flags. If this one is off, decoy offers count as an unknown category.
inline constexpr bool DecoyEnableFlag = true;

} // namespace velmora::Popups::FeatureFlags
