#pragma once

namespace Velmora::Popups::FeatureFlags {

// Switches that are fixed when the SDK is built. Without this one, decoy offers count as an unknown category.
inline constexpr bool DecoyEnableFlag = true;

} // namespace Velmora::Popups::FeatureFlags
