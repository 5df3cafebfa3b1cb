#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"

class Label;
class NewCharacterHandler;
class Slider;

// The experience bar of the training popup: what a critter has, and behind that what its offerings would add.
class UpgradeXpBar final : public Component {
public:
	// As the critter is now.
	void Show(const NewCharacterHandler& critter);
	// With a gain of levels, only the progress within the last one is drawn.
	void Preview(const NewCharacterHandler& critter, std::int32_t level, std::int64_t xp, std::int64_t maxXp);

	void List(Members& m) override;

private:
	Ref<Label> xpBarLabel;
	Ref<Label> xpBarLevelLabel;
	Ref<Slider> xpSlider;
	Ref<Slider> xpUpgradeSlider;
	Color defaultXpBarColor;
	Color maxedXpBarColor;
};
