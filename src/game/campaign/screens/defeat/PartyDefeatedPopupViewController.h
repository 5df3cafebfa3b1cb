#pragma once

#include "game/campaign/screens/defeat/PartyDefeatedPopupView.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// The simple popup after a lost campaign battle. Used when suggestions are disabled. Off as shipped.
class PartyDefeatedPopupViewController final : public AnimatedPopupViewController<PartyDefeatedPopupView> {
public:
	NAMED(PartyDefeatedPopupViewController);
	explicit PartyDefeatedPopupViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		view->Setup(remoteConfig.featureFlags().improvedCollectionFtue && tutorialReader.freeDungeonPlayed());
		disposables.Add(view->onCloseButtonPressed().Bind(this, &PartyDefeatedPopupViewController::Close));
		co_return;
	}

	ITutorialReader& tutorialReader = Inject();
};

} // namespace critters
