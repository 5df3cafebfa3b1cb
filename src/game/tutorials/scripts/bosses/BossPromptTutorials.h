#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/bosses/BaseBossPromptTutorialController.h"

namespace critters {

// Points at the boss button for the boss with this number, which is in the given area and level.
template<int Number, int Area, int Level>
class BossPromptTutorial : public BaseBossPromptTutorialController {
public:
	using BaseBossPromptTutorialController::BaseBossPromptTutorialController;

	std::string tutorialKey() const override { return "Boss" + std::to_string(Number) + "Intro"; }

private:
	AreaIndex targetStage() const override { return {0, Area, Level}; }
};

using NewBoss2PromptTutorialController = BossPromptTutorial<2, 0, 1>;
using NewBoss3PromptTutorialController = BossPromptTutorial<3, 0, 2>;
using NewBoss5PromptTutorialController = BossPromptTutorial<5, 0, 4>;
using NewBoss6PromptTutorialController = BossPromptTutorial<6, 0, 5>;
using NewBoss7PromptTutorialController = BossPromptTutorial<7, 0, 6>;
using NewBoss8PromptTutorialController = BossPromptTutorial<8, 1, 0>;
using NewBoss9PromptTutorialController = BossPromptTutorial<9, 1, 1>;
using NewBoss10PromptTutorialController = BossPromptTutorial<10, 1, 2>;
using NewBoss11PromptTutorialController = BossPromptTutorial<11, 1, 3>;

// Also warns the player: until the free egg has hatched, this boss always wins.
class NewBoss4PromptTutorialController final : public BossPromptTutorial<4, 0, 3> {
public:
	using BossPromptTutorial::BossPromptTutorial;

private:
	Task<> OnBeforePrompt() override {
		if (tutorialCache.freeBreeded()) co_return;
		co_await director->Say(
			TutorialDirector::WillowDefault, {.text = "boss_4_intro", .voice = "boss_4_intro", .enqueue = true});
	}
};

} // namespace critters
