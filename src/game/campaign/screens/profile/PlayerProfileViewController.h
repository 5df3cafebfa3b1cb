#pragma once

#include "game/campaign/screens/profile/PlayerProfileView.h"
#include "game/ui/controllers/ViewController.h"

class CharacterRepository;
class IPlayerProfileReader;

// Keeps the player's badge in step with the profile, and opens the profile's editor.
class PlayerProfileViewController final : public ViewController<PlayerProfileView> {
public:
	explicit PlayerProfileViewController(ViewControllerContext& context);

	std::string viewAddress() const override { return "OverlayPlayerProfileView"; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void Refresh();

	IPlayerProfileReader& playerProfileCache = Inject();
	const CharacterRepository& characterRepository = Inject();
};
