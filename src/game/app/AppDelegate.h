#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class AppScope;

// Starts the game: initializes the platform and the configuration, then builds the scope with all services.
class AppDelegate : public Component {
public:
	std::vector<std::string> dataSources; // addresses of the available data sets
	Ref<AppScope> appScope;

	void List(Members& m) override;
	void OnStarted() override;
	void OnDestroyed() override { destroyTokenSource.Cancel(); }

private:
	Task<> Boot();
	static void SetUpLogging();
	static void PrepareFonts();

	CancellationSource destroyTokenSource;
};

} // namespace critters
