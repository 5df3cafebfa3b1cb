#pragma once

#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Slider.h"

namespace critters {

class NewCharacterHandler;

// A critter's experience bar. At the highest level of its rank the bar is full and changes its colour.
class XpView : public Component {
public:
	void Setup(const NewCharacterHandler& character);
	// Animates to the new value, for the critter given to Setup.
	void UpdateXpInformation(std::int64_t xp) { SetXpValue(xp, maxXpValue, isMaxLevel, true); }
	void SetXpValue(std::int64_t value, std::int64_t maximum, bool isAtMaxLevel, bool animate = false);
	void AnimateXpValue(std::int64_t value, std::int64_t maximum);
	void SetEvolutionAvailable(bool available);

	void OnLateUpdate() override;
	void List(Members& m) override;

private:
	Ref<Label> xpValueLabel;
	Ref<Image> xpSliderImage;
	Ref<Slider> slider; // optional; follows the image, also for copies of this object, and moves the gloss along
	Color maxLevelColor;
	Color normalColor;
	Ref<Object> evolutionAvailableIcon;
	std::int64_t maxXpValue = 0;
	bool isMaxLevel = false;
};

} // namespace critters
