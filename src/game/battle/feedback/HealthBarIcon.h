#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Label;
}

namespace critters {

// The icon of a temporary stat on a health bar. Its background tells buffs from debuffs.
class HealthBarIcon : public Component {
public:
	Ref<Label> iconNameText;
	Ref<Image> iconImage;
	Ref<Image> iconBackground;
	Color buffColor;
	Color debuffColor;

	void Setup(CharacterStat stat, Sprite icon);
	// The icon hides when the value is 0.
	void UpdateValue(float value);
	bool IsHidden() const;
	// Hiding also resets the value, so that the next fighter's update is not skipped as unchanged.
	void ShowStatus(bool show);

	void List(Members& m) override;

private:
	void UpdateColor();

	CharacterStat stat{};
	float savedValue = 0;
};

} // namespace critters
