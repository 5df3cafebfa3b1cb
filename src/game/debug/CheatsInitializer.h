#pragma once

#include "game/debug/DebugOption.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

// Opens the debug panel with all registered groups of options.
class CheatsInitializer : public Owned, public IStartHook, public IDisposable {
public:
	explicit CheatsInitializer(std::vector<std::shared_ptr<IDebugContainer>> containers)
		: containers(std::move(containers)) {}

	void Start() override;
	void Dispose() override;

private:
	const std::vector<std::shared_ptr<IDebugContainer>> containers;
};

} // namespace critters
