#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Label;
}

namespace critters {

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

} // namespace critters
