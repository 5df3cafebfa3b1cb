/*
 * Declares a cell that remembers its last value and owns the tween that flashes its background.
 */
#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Image;
class Label;
} // namespace velmora

namespace critters {

// One battle stat. Its background flashes when the value changes.
class DynamicStatCell final : public Component {
public:
	// Call before UpdateValue: it decides whether a percent sign follows the number.
	void Setup(CharacterStat stat, float value);
	void UpdateValue(float value, bool skipAnimation);

	void List(Members& m) override;
	// The tween works on statBgPop, so it must not outlive the cell.
	void OnDestroyed() override { flash.Kill(); }

private:
	void UpdateText(float value, bool usePercentage);
	void AnimateValueChange(bool increased);

	Ref<Label> statName;
	Ref<Label> statValue;
	Ref<Image> statBgPop;
	Color upColor;
	Color downColor;
	bool isPercentage = false;
	// The value of the last update, from which the next change is measured.
	float savedValue = 0;
	Tween flash;
};

} // namespace critters
