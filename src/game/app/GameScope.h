#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class Camera;
}

namespace critters {

class IViewController;
class RemoteConfig;
class UIParent;

// The main scene. It fills the caches, shows the first screen, and raises the events for clicks and for played time.
class GameScope : public Component {
public:
	Ref<UIParent> uiParent;
	Ref<Camera> mainCamera;
	AssetKey gameStateControllerTemplate; // address of the battle scene

	// True once the game is running and the loading screen is gone.
	static bool IsGameUp();
	// Null if the start has failed.
	const std::shared_ptr<Scope>& services() const { return scope; }

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;
	void OnDestroyed() override;

private:
	Task<> InitializeGame(CancellationToken cancellation);
	Task<> ShowFirstScreen(CancellationToken cancellation);
	// Throws if the game has to restart with other data.
	void PrepareABTests(RemoteConfig& remoteConfig);
	void PrepareTournament(RemoteConfig& remoteConfig);
	// Restarts the game if the clock was set back by days.
	void CheckClock();

	std::shared_ptr<Scope> scope;
	std::shared_ptr<Scope> cheatsScope; // null in release builds
	std::shared_ptr<IViewController> initialViewController;
	CancellationSource scopeTokenSource;
	double timeToUpdate = 0; // seconds until the next second is reported
	DateTime lastLook; // at the clock
};

} // namespace critters
