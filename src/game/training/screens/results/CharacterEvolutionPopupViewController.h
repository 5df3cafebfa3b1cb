#pragma once

#include "game/training/screens/results/CharacterEvolutionPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/widgets/InputBlock.h"

#include <optional>

namespace critters {

class IClickable;

// Celebrates a rank-up. The back key and a tap next to the rows skip the animation step by step, unless the player sees
// this form for the first time.
class CharacterEvolutionPopupViewController final : public AnimatedPopupViewController<CharacterEvolutionPopupView> {
public:
	NAMED(CharacterEvolutionPopupViewController);
	// The critter has reached its new rank already.
	CharacterEvolutionPopupViewController(
		bool newEvolution, std::shared_ptr<NewCharacterHandler> character, ViewControllerContext& context)
		: AnimatedPopupViewController(context), newEvolution(newEvolution), character(std::move(character)) {}

	// Raised once, even if the animation was skipped or cancelled.
	IEventBinder<>& onMotionFinished() { return motionFinished; }
	// Null until the view has loaded.
	Ref<IClickable> GetTapToContinue() const;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> OnClose(CancellationToken cancellation) override;
	void OnCloseDenied() override;
	Set currenciesToPresent() const override { return NoCurrencies; }

	CharacterEvolutionPopupView::RankValues ValuesAt(std::uint8_t rank, std::uint8_t level) const;
	Task<> DoAnimation(bool playEvolution, CancellationToken cancellation);

	const bool newEvolution;
	const std::shared_ptr<NewCharacterHandler> character;
	std::optional<InputBlock> inputBlock;
	BindableEvent<> motionFinished;
};

} // namespace critters
