#pragma once

#include "game/training/screens/results/CharacterEvolutionPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/widgets/InputBlock.h"

#include <optional>

class IClickable;

// Celebrates a rank-up. The back key and a tap beside the rows skip the motion step by step, except for a form that the
// player sees for the first time.
class CharacterEvolutionPopupViewController final : public AnimatedPopupViewController<CharacterEvolutionPopupView> {
public:
	// The critter has its new rank already.
	CharacterEvolutionPopupViewController(
		bool newEvolution, std::shared_ptr<NewCharacterHandler> character, ViewControllerContext& context)
		: AnimatedPopupViewController(context), newEvolution(newEvolution), character(std::move(character)) {}

	// Once, however the motion has ended.
	IEventBinder<>& onMotionFinished() { return motionFinished; }
	// Null while there is no view.
	Ref<IClickable> GetTapToContinue() const;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> OnClose(CancellationToken cancellation) override;
	void OnCloseDenied() override;
	Set currenciesToPresent() const override { return NoCurrencies; }

	CharacterEvolutionPopupView::RankValues ValuesAt(std::uint8_t rank) const;
	Task<> DoAnimation(bool playEvolution, CancellationToken cancellation);

	const bool newEvolution;
	const std::shared_ptr<NewCharacterHandler> character;
	std::optional<InputBlock> inputBlock;
	BindableEvent<> motionFinished;
};
