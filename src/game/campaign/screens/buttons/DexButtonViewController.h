#pragma once

#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/campaign/screens/buttons/BaseGameplayButtonViewController.h"

class FeaturesUnlockService;
class IDexReader;

// Opens the dex, once that is unlocked, and calls while a reward waits there.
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
