#pragma once

#include "game/ui/controllers/IViewController.h"

#include <vector>

namespace critters {

// Loads many view controllers in parallel, all under the same parent.
class MassLoader {
public:
	// Completes when all loads have, and returns whether all succeeded. Rethrows the exception of a load that failed.
	static Task<bool> LoadAll(
		std::vector<std::shared_ptr<IViewController>> controllers, Ref<Object> parent, CancellationToken cancellation);

	template<class Controller>
	static Task<bool> LoadAll(const std::vector<std::shared_ptr<Controller>>& controllers, Ref<Object> parent,
		CancellationToken cancellation) {
		return LoadAll(std::vector<std::shared_ptr<IViewController>>(controllers.begin(), controllers.end()), parent,
			std::move(cancellation));
	}
};

} // namespace critters
