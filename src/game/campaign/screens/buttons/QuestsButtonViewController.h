#pragma once

#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/campaign/screens/buttons/BaseGameplayButtonViewController.h"

namespace critters {

class FeaturesUnlockService;
class IQuestsReader;

// Opens the daily quests once they are unlocked. Shows a notification while a reward can be claimed.
class QuestsButtonViewController final : public BaseGameplayButtonViewController<QuestsButtonView> {
public:
	explicit QuestsButtonViewController(ViewControllerContext& context);

private:
	void BindState() override;
	void OnButtonPressed() override;

	IQuestsReader& questsCache = Inject();
	FeaturesUnlockService& featuresUnlockService = Inject();
};

} // namespace critters
