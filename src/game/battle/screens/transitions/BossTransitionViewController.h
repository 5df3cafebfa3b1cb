#pragma once

#include "game/battle/screens/transitions/BossTransitionView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class IPartyProvider;
class NewCharacterHandler;

// Plays the animation before a boss fight, which compares the boss with the party.
class BossTransitionViewController final : public ViewController<BossTransitionView> {
public:
	BossTransitionViewController(std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context)
		: ViewController(context), partyProvider(std::move(partyProvider)) {}

	// Completes after the pause; the backward part then plays by itself. Cancelling hides the animation at once.
	Task<> PlayTransition(std::shared_ptr<NewCharacterHandler> boss, CancellationToken cancellation);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	const std::shared_ptr<IPartyProvider> partyProvider;
};

} // namespace critters
