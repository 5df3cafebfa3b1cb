#pragma once

#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

// Announces a feature when it is unlocked.
class FeatureUnlockPreviewTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialIdPrefix = "FeatureUnlock_";

	FeatureUnlockPreviewTutorialController(
		const CampaignScreenParts& screen, Scope& resolver, std::shared_ptr<FeatureUnlockInformation> feature)
		: BaseTutorialController(screen, resolver), feature(std::move(feature)) {}

	std::string tutorialKey() const override;

	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;

	const std::shared_ptr<FeatureUnlockInformation> feature;
};

} // namespace critters
