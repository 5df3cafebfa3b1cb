#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace velmora {
class RecyclingGrid;
class TextInput;
} // namespace velmora

namespace critters {

class SimpleImageCell;

// The player's card above a grid of avatars. On an iPhone, the name is edited in place; on other devices, through the
// edit button.
class PlayerProfileEditorPopupView final : public BaseAnimatedPopupView {
public:
	Ref<SimpleImageCell> avatarImageCell;
	Ref<UiButton> editNameButton;
	Ref<UiButton> copyIdButton;
	Ref<UiButton> saveButton;
	Ref<UiButton> closeButton;
	Ref<RecyclingGrid> grid;

	void Setup(const std::string& playerName, const std::string& playerId);
	// Raised for each letter that the player types in place.
	IEventBinder<std::string>& onPlayerNameChanged() { return playerNameChanged; }

	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<TextInput> playerNameInputField;
	Ref<Label> playerNameText;
	Ref<Label> playerIdText;
	BindableEvent<std::string> playerNameChanged{true};
};

} // namespace critters
