#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/classic/ForcedDefeatTutorialController.h"

// Lets the party lose to the fifth boss, leads through the first hatching and back to the boss with the baby. Passing
// that stage ends the first run, and opens the parts of the game that were locked for it.
class Boss5ForceDefeatAndBreedTutorialController : public ForcedDefeatTutorialController {
public:
	static constexpr const char* TutorialId = "Boss5DefeatAndBreed";

	using ForcedDefeatTutorialController::ForcedDefeatTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	void GiveUp() override;
	AreaIndex stage() const override { return {0, 0, 4}; }
	virtual bool unlocksFeature() const { return true; }
	Task<> TeachBreeding();
	Task<> TeachParty();
	void CompleteFTUE();
	void SetInterfaceLocked(bool locked);
};
