/*
 * Supplies the stage and the line with which the base class cheers the sixth boss's defeat.
 */
#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/bosses/BossBeatenTutorialController.h"

namespace critters {

// The dialogue after the sixth boss is defeated.
class Boss6DefeatTutorialController final : public BossBeatenTutorialController {
public:
	static constexpr const char* TutorialId = "BeatBoss6";

	using BossBeatenTutorialController::BossBeatenTutorialController;

	std::string tutorialKey() const override { return TutorialId; }

private:
	// This is the stage after the boss, not the boss's own: the boss stands in {0, 0, 5}, so its
	// defeat shows as reaching {0, 0, 6}.
	AreaIndex stage() const override { return {0, 0, 6}; }
	TutorialDirector::Line cheer() const override {
		return {.text = "boss_6_beat", .voice = "beat_boss_6", .enqueue = true};
	}
};

} // namespace critters
