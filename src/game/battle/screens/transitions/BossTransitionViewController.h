#pragma once

#include "game/battle/screens/transitions/BossTransitionView.h"
#include "game/ui/controllers/ViewController.h"

class IPartyProvider;
class NewCharacterHandler;

// Sets the boss against the party, power against power, before their fight.
class BossTransitionViewController final : public ViewController<BossTransitionView> {
public:
	BossTransitionViewController(std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context)
		: ViewController(context), partyProvider(std::move(partyProvider)) {}

	// Ends when the intro has appeared and held; it then leaves by itself. Cancelling hides it at once.
	Task<> PlayTransition(std::shared_ptr<NewCharacterHandler> boss, CancellationToken cancellation);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	const std::shared_ptr<IPartyProvider> partyProvider;
};
