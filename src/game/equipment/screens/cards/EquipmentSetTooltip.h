#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

namespace critters {

// A tooltip with the name and the bonus of an equipment set.
class EquipmentSetTooltip final : public BaseTooltip {
public:
	// Both texts are localised already.
	void Setup(std::string_view setName, std::string_view effectDescription, Vector2 position);

	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<Label> setEffectText;
};

} // namespace critters
