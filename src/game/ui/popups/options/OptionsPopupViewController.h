#pragma once

#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/options/OptionsPopupView.h"

// The game's one dialog for confirmations and choices. A feature describes its question in a setup and hands that to
// PopupFactory::CreateOptionsPopup.
class OptionsPopupViewController final : public AnimatedPopupViewController<OptionsPopupView> {
public:
	OptionsPopupViewController(OptionsSelectionSetup setup, ViewControllerContext& context)
		: AnimatedPopupViewController(context), setup(std::move(setup)) {}

	// Runs the answer that the player asked to be remembered, if it is still valid. The popup is then not needed.
	bool ExecutedFromMemory();
	// As the end of the process does.
	static void ForgetRememberedOptions();

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDismiss() override;
	void OnDispose() override;
	Set currenciesToPresent() const override { return setup.currenciesToDisplay; }

	void Remember(std::size_t optionIndex);

	const OptionsSelectionSetup setup;
};
