#pragma once

#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/options/OptionsPopupView.h"

namespace critters {

// The game's one dialog for confirmations and choices. A feature describes its question in a setup and hands that to
// PopupFactory::CreateOptionsPopup.
class OptionsPopupViewController final : public AnimatedPopupViewController<OptionsPopupView> {
public:
	NAMED(OptionsPopupViewController);
	OptionsPopupViewController(OptionsSelectionSetup setup, ViewControllerContext& context)
		: AnimatedPopupViewController(context), setup(std::move(setup)) {}

	// If the player has chosen not to be asked again, runs the remembered answer and returns true; the popup is then
	// not shown. Returns false when that answer is not valid any more.
	bool ExecutedFromMemory();
	// For tests: has the same effect as closing the app.
	static void ForgetRememberedOptions();

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDismiss() override;
	void OnDispose() override;
	Set currenciesToPresent() const override { return setup.currenciesToDisplay; }

	void Remember(std::size_t optionIndex);

	const OptionsSelectionSetup setup;
};

} // namespace critters
