#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/tasks/Task.h"

class AppScope;

// Brings the game from its first scene to the app's scope of services.
class AppDelegate : public Component {
public:
	std::vector<std::string> dataSources; // addresses of the data sets to choose from
	Ref<AppScope> appScope;

	void List(Members& m) override;
	void OnStarted() override;
	void OnDestroyed() override { destroyTokenSource.Cancel(); }

private:
	Task<> Boot();
	static void SetUpLogging();

	CancellationSource destroyTokenSource;
};
