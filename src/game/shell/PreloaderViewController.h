#pragma once

#include "engine/scene/Ref.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/shell/PreloaderView.h"

// The full cover, for screens that need one while they exchange each other.
class IPreloader {
public:
	virtual ~IPreloader() = default;
	virtual void Show() = 0;
	virtual void Hide() = 0;
};

// Hears how far the start has come.
class IInitializationHandler {
public:
	virtual ~IInitializationHandler() = default;
	virtual void InitializationStepComplete(int step, int totalSteps) = 0;
};

// Covers the screen while the game starts, and again when it starts anew.
class PreloaderViewController : public Owned, public IPreloader, public IInitializationHandler {
public:
	PreloaderViewController(PreloaderView& view, PlatformAuthenticationHandler& authenticationHandler)
		: view(&view), authenticationHandler(authenticationHandler) {}

	// The player's account id appears as soon as it is known.
	void Initialize();
	void InitializationStepComplete(int step, int totalSteps) override;
	// In place of the progress.
	void ShowMessage(const std::string& message);
	void Show() override;
	void Hide() override;
	void Destroy();

private:
	const Ref<PreloaderView> view;
	PlatformAuthenticationHandler& authenticationHandler;
};
