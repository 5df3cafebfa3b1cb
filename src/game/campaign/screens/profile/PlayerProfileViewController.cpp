/*
 * Fills the profile view from the player's cached profile and opens the edit popup on a click.
 * Profile events lead to Refresh, which reads everything again and keeps no copy.
 */
#include "game/campaign/screens/profile/PlayerProfileViewController.h"

#include "game/critters/CharacterRepository.h"
#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/IPlayerProfileReader.h"
#include "game/profiles/PlayerProfileExtensions.h"
#include "game/ui/cells/SimpleImageCell.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

PlayerProfileViewController::PlayerProfileViewController(ViewControllerContext& context) : ViewController(context) {}

// The first binding also calls Refresh at once, so the view has content before any event arrives.
// The other two only react to later events.
Task<> PlayerProfileViewController::OnLoadComplete(CancellationToken) {
	// The profile may be loaded after this screen.
	disposables.Add({playerProfileCache.onProfileChanged().BindAndInvoke(this, &PlayerProfileViewController::Refresh),
		playerProfileCache.isSet().Bind(this, &PlayerProfileViewController::Refresh),
		view->profileButton->clicked().Bind(this, [this] { popupFactory.CreatePlayerProfileEditPopup(); })});
	co_return;
}

// The profile is built anew from the cache on each call, with the starter characters passed along.
// The avatar's found flag goes on to the cell together with the sprite and colors.
void PlayerProfileViewController::Refresh() {
	const auto& starters = characterRepository.starterCharacters;
	const EnrichedPlayerProfile profile(playerProfileCache, {starters.begin(), starters.end()});
	view->SetName(profile.name());
	const ProfileAvatar avatar = PlayerProfileExtensions::GetAvatar(
		&profile, characterRepository, &iconCacheProvider());
	view->avatarImageCell->Setup(avatar.sprite, avatar.frameColor, avatar.innerFrameColor, avatar.found);
}

} // namespace critters
