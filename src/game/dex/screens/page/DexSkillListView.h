#pragma once

#include "game/dex/DexSkillData.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

class CharacterSkillButtonView;

// A list of the skills that a species can have, grouped by skill pool, with dividers between the groups. Buttons,
// groups and dividers are pooled.
class DexSkillListView final : public Component {
public:
	struct SkillPress {
		DexSkillData skill;
		Vector2 position; // where the tooltip points
	};

	// The skills of an undiscovered species are shown as locked. Without skills, the list is hidden.
	void SetupSkillButtons(const std::vector<DexSkillData>& skills, bool isDiscovered);
	IEventBinder<SkillPress>& onSkillClicked() { return skillClicked; }

	void List(Members& m) override;

private:
	Object& GroupAt(std::size_t index);
	void SetupButton(CharacterSkillButtonView& button, const DexSkillData& skill, bool isDiscovered);

	TemplateRef buttonTemplate;
	Ref<Object> groupSample;
	Ref<Object> dividerSample;
	std::vector<Ref<CharacterSkillButtonView>> buttons;
	std::vector<Ref<Object>> groups;
	std::vector<Ref<Object>> dividers; // one before each group except the first
	BindableEvent<SkillPress> skillClicked{true};
};

} // namespace critters
