/*
 * Checks at the start of each enemy battle whether the campaign is complete, then plays one
 * closing dialogue and marks the tutorial complete.
 */
#include "game/tutorials/scripts/bosses/LastBossTutorialController.h"

#include "game/badges/BadgeRepository.h"
#include "game/campaign/CampaignCompletion.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/dex/IDexReader.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

void LastBossTutorialController::Prepare() {
	disposables.Add(gameplayCache.onBattleStartBinder().Bind(this, [this](BattleType type) {
		// The boss fight itself does not trigger this; the dialogue waits for the next ordinary
		// battle after completion.
		if (type == BattleType::Enemy && IsCampaignComplete(badges, dex)) TryStartTutorial();
	}));
}

Task<> LastBossTutorialController::Script(std::int8_t) {
	co_await director->Say(
		TutorialDirector::WillowPose, {.text = "last_boss_beat", .voice = "beat_last_boss", .enqueue = true});
	Complete();
}

} // namespace critters
