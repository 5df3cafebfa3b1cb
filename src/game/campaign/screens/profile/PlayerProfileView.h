#pragma once

#include "engine/scene/Component.h"

class Label;
class SimpleImageCell;
class UiButton;

// The player's avatar and name above the battle.
class PlayerProfileView final : public Component {
public:
	Ref<UiButton> profileButton;
	Ref<SimpleImageCell> avatarImageCell;
	Ref<Label> playerNameText;

	void SetName(std::string_view playerName);

	void List(Members& m) override;
};
