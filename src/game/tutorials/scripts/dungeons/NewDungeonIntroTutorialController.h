#pragma once

#include "game/dungeons/IDungeonReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/dungeons/DungeonIntroProgress.h"

// Opens the dungeons and leads into the first run, which cannot be left. The instance of the campaign screen after
// the run has the last word.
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
