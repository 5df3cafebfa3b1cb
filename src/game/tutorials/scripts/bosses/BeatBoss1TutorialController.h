/*
 * Supplies the stage and the line with which the base class cheers the first boss's defeat.
 */
#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/bosses/BossBeatenTutorialController.h"

namespace critters {

// The dialogue after the first boss is defeated.
class BeatBoss1TutorialController final : public BossBeatenTutorialController {
public:
	static constexpr const char* TutorialId = "BeatBoss1";

	using BossBeatenTutorialController::BossBeatenTutorialController;

	std::string tutorialKey() const override { return TutorialId; }

private:
	// This is the stage after the boss, not the boss's own: the boss stands in {0, 0, 0}, so its
	// defeat shows as reaching {0, 0, 1}.
	AreaIndex stage() const override { return {0, 0, 1}; }
	TutorialDirector::Line cheer() const override {
		return {.text = "boss_1_beat_dialogue", .voice = "beat_boss_1", .enqueue = true};
	}
};

} // namespace critters
