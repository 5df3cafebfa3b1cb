#include "game/campaign/screens/profile/PlayerProfileView.h"

#include "base/records/Members.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/text/Label.h"
#include "game/ui/cells/SimpleImageCell.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

void PlayerProfileView::List(Members& m) {
	m("profileButton", profileButton)("avatarImageCell", avatarImageCell)("playerNameText", playerNameText);
}

void PlayerProfileView::SetName(std::string_view playerName) { playerNameText->SetText(playerName); }

} // namespace critters
