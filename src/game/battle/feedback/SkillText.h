#pragma once

#include "velmora/engine/picture/WorldSprite.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Label;
}

namespace critters {

// A word that floats up over a fighter, for example when an effect is resisted or cleansed. It destroys itself. Its
// animation follows the game speed.
class SkillText : public Component {
public:
	Ref<Label> label;
	Ref<WorldSprite> sprite;

	// An empty icon shows none.
	void SetupWithText(std::string_view key, Sprite icon = {});
	void SetupResistText();
	void SetupCleanseText();
	// multicastCount is the number of charges that the caster had.
	void SetupMulticastText(std::int32_t multicastCount);

	void List(Members& m) override;

private:
	void Pop(std::string_view text, const Color& color, float peakScale);
};

} // namespace critters
