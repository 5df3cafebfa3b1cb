#pragma once

#include "game/critters/screens/presenter/CharacterPresenterView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/PopupArguments.h"

namespace critters {

// Presents a newly hatched critter. A tap on the egg skips its hatching. Later, a tap on a skill shows its tooltip, and
// any other closes the popup at once.
class CharacterPresenterViewController final : public AnimatedPopupViewController<CharacterPresenterView> {
public:
	NAMED(CharacterPresenterViewController);
	CharacterPresenterViewController(std::shared_ptr<NewCharacterHandler> character,
		CharacterPresenterType presenterType, ViewControllerContext& context)
		: AnimatedPopupViewController(context), presenterType(presenterType), character(std::move(character)) {
		SetCanClose(false);
	}

	const CharacterPresenterType presenterType;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; }
	void OnSkillSelected(std::int32_t slot);
	void OnBackgroundPressed();
	// The back key does what a tap does.
	void OnCloseDenied() override { OnBackgroundPressed(); }

	const std::shared_ptr<NewCharacterHandler> character;
};

} // namespace critters
