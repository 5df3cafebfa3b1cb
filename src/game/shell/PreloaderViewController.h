#pragma once

#include "engine/scene/Ref.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/shell/PreloaderView.h"

// Covers the screen while the game starts, and again when it starts anew.
class PreloaderViewController : public Owned {
public:
	PreloaderViewController(PreloaderView& view, PlatformAuthenticationHandler& authenticationHandler)
		: view(&view), authenticationHandler(authenticationHandler) {}

	// The player's account id appears as soon as it is known.
	void Initialize();
	void InitializationStepComplete(int step, int totalSteps);
	// In place of the progress.
	void ShowMessage(const std::string& message);
	void Show();
	void Hide();
	void Destroy();

private:
	const Ref<PreloaderView> view;
	PlatformAuthenticationHandler& authenticationHandler;
};
