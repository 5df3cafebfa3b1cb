#pragma once

#include "velmora/engine/math/Color.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Label;
class Slider;
} // namespace velmora

namespace critters {

class NewCharacterHandler;

// The experience bar of the training popup. A second bar behind it previews the experience that the offerings provide.
class UpgradeXpBar final : public Component {
public:
	// Shows the critter's current experience.
	void Show(const NewCharacterHandler& critter);
	// If the critter gains levels, only the progress within the last one is shown.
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

} // namespace critters
