#pragma once

#include "engine/scene/Component.h"

class CharacterCardView;
class Image;
class Label;
class NewCharacterHandler;
class Slider;

// A party member as it will stand once the experience of the time away is collected.
struct AfkCritterProgress {
	std::shared_ptr<NewCharacterHandler> critter; // null for an empty slot
	std::uint8_t level = 0;
	float xpBarRatio = 0;
};

// Shows that: the critter's card, its experience bar, and a tag when it gains a level or can gain no more.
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
