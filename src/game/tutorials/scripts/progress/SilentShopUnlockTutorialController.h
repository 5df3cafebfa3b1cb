#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Has no script: it keeps the store locked during the first five stages.
class SilentShopUnlockTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "UnlockStore";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;
	void Complete() override;
};

} // namespace critters
