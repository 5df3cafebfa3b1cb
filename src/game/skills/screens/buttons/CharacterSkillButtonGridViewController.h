#pragma once

#include "game/skills/screens/buttons/CharacterSkillButtonGridView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class NewCharacterHandler;
struct CritterSkillSlotSystemRepository;

// Shows a critter's skills on a row of skill buttons. The row belongs to the surrounding view.
class CharacterSkillButtonGridViewController final : public ViewController<CharacterSkillButtonGridView> {
public:
	CharacterSkillButtonGridViewController(Ref<CharacterSkillButtonGridView> view, ViewControllerContext& context);

	const std::vector<Ref<CharacterSkillButtonView>>& skillButtons() const { return view->skillButtons; }
	// Null if the index is out of range.
	Ref<CharacterSkillButtonView> FindButton(std::int32_t index) const;
	// Does nothing if critter is null.
	void SetupSkillButtons(const std::shared_ptr<NewCharacterHandler>& critter);
	void PlayRevealAnimation(std::int32_t skillIndex);
	void PauseCooldown(std::int32_t skillIndex, float seconds);

private:
	void DisposeView() override {}
	void SetupButton(std::int32_t slot, const std::shared_ptr<NewSkillHandler>& skill);

	const CritterSkillSlotSystemRepository& slotRepository;
};

// The critter's skill in this slot. Null if the slot is empty or does not exist.
std::shared_ptr<NewSkillHandler> SkillInSlot(const NewCharacterHandler& critter, std::int32_t slot);

} // namespace critters
