#pragma once

#include "engine/Component.h"
#include "engine/ReferenceShape.h"
#include "engine/Task.h"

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
