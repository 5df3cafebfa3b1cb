#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

// Names a set of equipment and its bonus.
class EquipmentSetTooltip final : public BaseTooltip {
public:
	// Both texts are in the player's language already.
	void Setup(std::string_view setName, std::string_view effectDescription, Vector2 position);

	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<Label> setEffectText;
};
