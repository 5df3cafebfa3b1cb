/*
 * Connects the profile view to its scene objects and writes the player's name; the button and the
 * avatar cell are public and are driven directly by the controller.
 */
#include "game/campaign/screens/profile/PlayerProfileView.h"

#include "game/ui/cells/SimpleImageCell.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void PlayerProfileView::List(Members& m) {
	m("profileButton", profileButton)("avatarImageCell", avatarImageCell)("playerNameText", playerNameText);
}

void PlayerProfileView::SetName(std::string_view playerName) { playerNameText->SetText(playerName); }

} // namespace critters
