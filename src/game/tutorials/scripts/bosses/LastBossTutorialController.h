#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

class BadgeRepository;
class IDexReader;

// Tells the player that the campaign is complete, when the party fights on after the last boss.
class LastBossTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "BeatLastBoss";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;

	const BadgeRepository& badges = Inject();
	const IDexReader& dex = Inject();
};

} // namespace critters
