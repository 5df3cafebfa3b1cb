#pragma once

#include "game/ui/controllers/IViewController.h"

#include <vector>

// Loads many controllers under one parent at the same time.
class MassLoader {
public:
	// Ends when all loads have; true when every one succeeded. A load that throws ends it with that exception.
	static Task<bool> LoadAll(
		std::vector<std::shared_ptr<IViewController>> controllers, Ref<Object> parent, CancellationToken cancellation);

	template<class Controller>
	static Task<bool> LoadAll(const std::vector<std::shared_ptr<Controller>>& controllers, Ref<Object> parent,
		CancellationToken cancellation) {
		return LoadAll(std::vector<std::shared_ptr<IViewController>>(controllers.begin(), controllers.end()), parent,
			std::move(cancellation));
	}
};
