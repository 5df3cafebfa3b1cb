#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

namespace critters {

// Explains why the effect of an equipment set is not active, as a warning or as an error.
class EquipmentSlotWarningTooltip : public BaseTooltip {
public:
	Ref<Label> setEffectLabel;
	Ref<Label> slotsTextLabel;
	Ref<Object> warningIcon;
	Ref<Object> errorIcon;

	void Present(std::string_view titleText, std::string_view setEffectText, std::string_view slotsText,
		Vector2 position, bool isWarning);

	void List(Members& m) override;
};

} // namespace critters
