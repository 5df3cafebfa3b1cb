#pragma once

#include "engine/injection/Container.h"
#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

// Gives what a first rank-up needs when a critter has reached its highest level, and leads through it.
class CharacterRankUpTutorial final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "CharacterRankUp";

	// With a parent, it waits until that tutorial is complete.
	CharacterRankUpTutorial(const CampaignScreenParts& screen, Scope& resolver, std::string parentTutorialId = {})
		: BaseTutorialController(screen, resolver), parentTutorialId(std::move(parentTutorialId)) {}

	std::string tutorialKey() const override { return TutorialId; }
	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	void SetupTutorial();
	void StartIfGiftFits(const Critter& critter);
	void OnCharacterLevelUp(const Critter& critter);
	Task<> WatchEvolution();

	const std::string parentTutorialId;
	Critter target;
	bool motionFinished = false;
};
