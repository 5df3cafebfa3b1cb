#pragma once

#include "engine/assets/AssetKey.h"
#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/tasks/Task.h"

class Camera;
class IViewController;
class RemoteConfig;
class UIParent;

// The scene in which the game is played: fills the caches, shows the first screen, and tells of clicks and of time
// played.
class GameScope : public Component {
public:
	Ref<UIParent> uiParent;
	Ref<Camera> mainCamera;
	AssetKey gameStateControllerTemplate; // the battle's scene

	// Whether the game has started and its loading screen is gone.
	static bool IsGameUp();
	// Null when the start has failed.
	const std::shared_ptr<Scope>& services() const { return scope; }

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;
	void OnDestroyed() override;

private:
	Task<> InitializeGame(CancellationToken cancellation);
	Task<> ShowFirstScreen(CancellationToken cancellation);
	// Throws when the game has to start anew with other data.
	void PrepareABTests(RemoteConfig& remoteConfig);
	void PrepareTournament(RemoteConfig& remoteConfig);

	std::shared_ptr<Scope> scope;
	std::shared_ptr<Scope> cheatsScope; // null in the shipped game
	std::shared_ptr<IViewController> initialViewController;
	CancellationSource scopeTokenSource;
	double timeToUpdate = 0; // seconds until the next one counts as played
};
