/*
 * Shows the name and id in the editor popup and reports what the player types. OnCreated decides
 * by platform whether the input field or the plain label is visible; Setup fills both, so it need
 * not know which.
 */
#include "game/profiles/screens/editor/PlayerProfileEditorPopupView.h"

#include "game/ui/cells/SimpleImageCell.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/RecyclingGrid.h"
#include "velmora/engine/ui/TextInput.h"

namespace critters {

void PlayerProfileEditorPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("avatarImageCell", avatarImageCell)("playerNameInputField", playerNameInputField);
	m("playerNameText", playerNameText)("playerIdText", playerIdText)("editNameButton", editNameButton);
	m("copyIdButton", copyIdButton)("saveButton", saveButton)("closeButton", closeButton)("grid", grid);
}

void PlayerProfileEditorPopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	const bool typesInPlace = Device::Current().platform == "iOS";
	playerNameInputField->object().SetActive(typesInPlace);
	playerNameText->object().SetActive(!typesInPlace);
	playerNameInputField->changed().Bind(this, [this](const std::string& name) {
		// Text can also be set by Setup. The focus check keeps such a change from being reported
		// as typing while the field is not in use.
		if (TextInput::Focused() == playerNameInputField.get()) playerNameChanged.Set(name);
	});
}

void PlayerProfileEditorPopupView::Setup(const std::string& playerName, const std::string& playerId) {
	// The dash stands for a player who has no id yet.
	playerIdText->SetText(playerId.empty() ? "-" : playerId);
	playerNameText->SetText(playerName);
	// Setting the same text again would move the text cursor.
	if (playerNameInputField->text() != playerName) playerNameInputField->SetText(playerName);
}

} // namespace critters
