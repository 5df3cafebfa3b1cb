#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardView.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Slider.h"

namespace critters {

// The card of a party member after a run, with the experience that it has earned.
class CharacterProgressionCard final : public Component {
public:
	// Without a critter, the card is hidden. At the highest level, the bar is always full.
	void Setup(const std::shared_ptr<NewCharacterHandler>& critter, std::int64_t earnedXp, std::int32_t level,
		bool hasLevelUp, float xpBarRatio);

	void List(Members& m) override;

private:
	Ref<CharacterCardView> characterCardView;
	Ref<Slider> xpBar;
	Ref<Label> xpBarLabel;
	Ref<Image> auxTag;
	Ref<Label> auxLabel;
	Color maxLevelColor;
};

} // namespace critters
