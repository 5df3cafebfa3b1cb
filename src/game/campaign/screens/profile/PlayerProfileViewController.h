/*
 * Declares the controller that ties the profile view to the profile cache and the character
 * repository. Both are injected as references, and Refresh combines them.
 */
#pragma once

#include "game/campaign/screens/profile/PlayerProfileView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class CharacterRepository;
class IPlayerProfileReader;

// Shows the player's avatar and name, and opens the profile editor.
class PlayerProfileViewController final : public ViewController<PlayerProfileView> {
public:
	explicit PlayerProfileViewController(ViewControllerContext& context);

	std::string viewAddress() const override { return "OverlayPlayerProfileView"; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	// Takes no arguments, so that different profile events can share it as their handler.
	void Refresh();

	IPlayerProfileReader& playerProfileCache = Inject();
	const CharacterRepository& characterRepository = Inject();
};

} // namespace critters
