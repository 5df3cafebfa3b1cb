#pragma once

#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/campaign/screens/buttons/BaseGameplayButtonViewController.h"

namespace critters {

class FeaturesUnlockService;
class IDexReader;

// Opens the dex once it is unlocked. Shows a notification while a reward can be collected there.
class DexButtonViewController final : public BaseGameplayButtonViewController<DexButtonView> {
public:
	explicit DexButtonViewController(ViewControllerContext& context);

private:
	void BindState() override;
	void OnButtonPressed() override;
	void Refresh();
	bool hasCrittersToCollect() const;
	bool hasAchievementsToCollect() const;

	IDexReader& dexCache = Inject();
	FeaturesUnlockService& featuresUnlockService = Inject();
};

} // namespace critters
