#pragma once

#include "game/battle/screens/hud/SettingsButtonView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class SettingsService;

// Opens the settings. Shows a badge as long as the player could link the account to a sign-in provider.
class SettingsButtonViewController final : public ViewController<SettingsButtonView> {
public:
	explicit SettingsButtonViewController(ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void UpdateBadge();

	SettingsService& settingsService = Inject();
};

} // namespace critters
