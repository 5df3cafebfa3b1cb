#include "velmora/engine/motion/Moving.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"

#include <algorithm>
#include <vector>

namespace velmora {

namespace {

// Weak references: a restart destroys the components, which empties their entries.
std::vector<Ref<IMoving>> all;

} // namespace

void IMoving::Join(const Ref<IMoving>& moving) { all.push_back(moving); }

void IMoving::Leave(const IMoving& moving) {
	const auto found = std::ranges::find(all, &moving, [](const Ref<IMoving>& each) { return each.get(); });
	if (found != all.end()) *found = {};
}

void IMoving::AdvanceAll() {
	const double seconds = Clock().frameTime;
	// By index, because animation events may enable and disable others.
	const std::size_t count = all.size();
	for (std::size_t i = 0; i < count; ++i) {
		if (IMoving* moving = all[i].get()) Log::Guard("Motion", [&] { moving->Advance(seconds); });
	}
	std::erase_if(all, [](const Ref<IMoving>& each) { return !each; });
}

} // namespace velmora
