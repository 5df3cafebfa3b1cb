#pragma once

#include "engine/picture/Image.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "game/critters/CharacterStat.h"

class Label;

// One temporary stat on a health bar: its picture on a ground that tells help from harm, and its value.
class HealthBarIcon : public Component {
public:
	Ref<Label> iconNameText;
	Ref<Image> iconImage;
	Ref<Image> iconBackground;
	Color buffColor;
	Color debuffColor;

	void Setup(CharacterStat stat, Sprite icon);
	// At 0 it hides.
	void UpdateValue(float value);
	bool IsHidden() const;
	// Hiding also forgets the value, so that the same one shows again for the next fighter.
	void ShowStatus(bool show);

	void List(Members& m) override;

private:
	void UpdateColor();

	CharacterStat stat{};
	float savedValue = 0;
};
