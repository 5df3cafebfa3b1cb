/*
 * Gathers names and power scores for the boss intro, then plays it and waits until the tween
 * completes or the token is cancelled.
 */
#include "game/battle/screens/transitions/BossTransitionViewController.h"

#include "game/battle/screens/BossName.h"
#include "game/battle/screens/transitions/BossTransitionMotion.h"
#include "game/battle/screens/transitions/UntilEffectEnds.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IPartyProvider.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

Task<> BossTransitionViewController::OnLoadComplete(CancellationToken) {
	// The motion activates its own object when it plays.
	viewObject()->SetActive(false);
	co_return;
}

Task<> BossTransitionViewController::PlayTransition(
	std::shared_ptr<NewCharacterHandler> boss, CancellationToken cancellation) {
	const IPartyProvider::Party party = partyProvider->GetParty();
	float partyPower = 0;
	// Empty party slots are null and add nothing.
	for (const auto& critter : party) {
		if (critter) partyPower += critter->powerScore().value();
	}
	// The sum is truncated once, at the end: 100.6 + 200.7 shows as 301.
	view->Setup(boss, party.front(), BossName(*boss), static_cast<std::int64_t>(boss->powerScore().value()),
		static_cast<std::int64_t>(partyPower));
	try {
		co_await UntilEffectEnds(view->bossTransitionMotion->PlayMotion(), cancellation);
	} catch (const Cancelled&) {
		// The view may have been destroyed during the wait.
		if (view) view->bossTransitionMotion->Skip();
		throw;
	}
}

} // namespace critters
