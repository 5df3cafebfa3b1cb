/*
 * Starts all loads before it waits for them, so that they overlap, and then combines their
 * results. An empty list of controllers counts as a success.
 */
#include "game/ui/controllers/MassLoader.h"

#include "velmora/engine/tasks/TaskGroups.h"

namespace critters {

Task<bool> MassLoader::LoadAll(
	std::vector<std::shared_ptr<IViewController>> controllers, Ref<Object> parent, CancellationToken cancellation) {
	std::vector<Task<bool>> loads;
	for (const auto& controller : controllers) loads.push_back(controller->Load(parent, cancellation));
	co_await WhenAll(std::vector<AnyTask>(loads.begin(), loads.end()));
	co_return std::ranges::all_of(loads, &Task<bool>::result);
}

} // namespace critters
