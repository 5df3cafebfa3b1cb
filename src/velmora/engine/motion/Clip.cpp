/*
 * Samples a track at a time, along its curve or held from key to key.
 */
#include "velmora/engine/motion/Clip.h"

#include <algorithm>

namespace velmora {

float ClipTrack::At(float time) const {
	if (!isStepped) return keys.At(time);
	const auto next = std::ranges::upper_bound(keys.keys, time, {}, &Curve::Key::time);
	// Before the first key its value applies, so there must be at least one key.
	return next == keys.keys.begin() ? next->value : (next - 1)->value;
}

} // namespace velmora
