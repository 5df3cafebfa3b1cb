#pragma once

#include "engine/picture/WorldSprite.h"
#include "engine/scene/ReferenceDescriptor.h"

class Label;

// A word that pops up over a fighter, rises and destroys itself: a status was resisted or cleansed, a skill fires
// more than once. It follows the game speed.
class SkillText : public Component {
public:
	Ref<Label> label;
	Ref<WorldSprite> sprite;

	// The icon may be empty.
	void SetupWithText(std::string_view key, Sprite icon = {});
	void SetupResistText();
	void SetupCleanseText();
	// With the charges that the caster had.
	void SetupMulticastText(std::int32_t multicastCount);

	void List(Members& m) override;

private:
	void Pop(std::string_view text, const Color& color, float peakScale);
};
