#pragma once

#include "game/dungeons/IDungeonReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/dungeons/DungeonIntroProgress.h"

namespace critters {

// Unlocks the dungeons and leads the player into the first run, which cannot be left. After the run, a new instance of
// this class completes the tutorial.
class NewDungeonIntroTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "DungeonIntro";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool IsDone() override;
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;
	void Congratulate(bool enqueue);

	IDungeonReader& dungeonCache = Inject();
	DungeonIntroProgress& progress = Inject();
};

} // namespace critters
