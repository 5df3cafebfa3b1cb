#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Image;
class Label;
class Slider;
} // namespace velmora

namespace critters {

class CharacterCardView;
class NewCharacterHandler;

// What the popup shows of a party member: its level and experience as they will be after collecting.
struct AfkCritterProgress {
	std::shared_ptr<NewCharacterHandler> critter; // null for an empty slot
	std::uint8_t level = 0;
	float xpBarRatio = 0;
};

// Shows a party member's card, its experience bar, and a tag when it gains a level or has reached the highest one.
class AfkPartySlotView final : public Component {
public:
	void Setup(const AfkCritterProgress& progress, std::int64_t gainedXp);

	void List(Members& m) override;

private:
	Ref<CharacterCardView> card;
	Ref<Slider> xpBar;
	Ref<Image> xpBarFill;
	Ref<Label> xpBarLabel;
	Ref<Image> auxTag;
	Ref<Label> auxLabel;
};

} // namespace critters
