#pragma once

#include "game/account/PlatformAuthenticationHandler.h"
#include "game/shell/PreloaderView.h"
#include "velmora/engine/scene/Ref.h"

namespace critters {

// Covers the screen completely while one screen replaces another.
class IPreloader {
public:
	virtual ~IPreloader() = default;
	virtual void Show() = 0;
	virtual void Hide() = 0;
};

// Is informed of the progress at startup.
class IInitializationHandler {
public:
	virtual ~IInitializationHandler() = default;
	virtual void InitializationStepComplete(int step, int totalSteps) = 0;
};

// The loading screen, shown while the game starts or restarts.
class PreloaderViewController : public Owned, public IPreloader, public IInitializationHandler {
public:
	PreloaderViewController(PreloaderView& view, PlatformAuthenticationHandler& authenticationHandler)
		: view(&view), authenticationHandler(authenticationHandler) {}

	// Shows the player's account id as soon as it is known.
	void Initialize();
	void InitializationStepComplete(int step, int totalSteps) override;
	void Show() override;
	void Hide() override;
	void Destroy();

private:
	const Ref<PreloaderView> view;
	PlatformAuthenticationHandler& authenticationHandler;
};

} // namespace critters
