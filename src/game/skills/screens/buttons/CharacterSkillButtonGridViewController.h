#pragma once

#include "game/skills/screens/buttons/CharacterSkillButtonGridView.h"
#include "game/ui/controllers/ViewController.h"

class NewCharacterHandler;
struct CritterSkillSlotSystemRepository;

// Fills a row of skill buttons from a critter. The row belongs to the view around it.
class CharacterSkillButtonGridViewController final : public ViewController<CharacterSkillButtonGridView> {
public:
	CharacterSkillButtonGridViewController(Ref<CharacterSkillButtonGridView> view, ViewControllerContext& context);

	const std::vector<Ref<CharacterSkillButtonView>>& skillButtons() const { return view->skillButtons; }
	// Null outside the row.
	Ref<CharacterSkillButtonView> FindButton(std::int32_t index) const;
	// Null changes nothing.
	void SetupSkillButtons(const std::shared_ptr<NewCharacterHandler>& critter);
	void PlayRevealAnimation(std::int32_t skillIndex);
	void PauseCooldown(std::int32_t skillIndex, float seconds);

private:
	void DisposeView() override {}
	void SetupButton(std::int32_t slot, const std::shared_ptr<NewSkillHandler>& skill);

	const CritterSkillSlotSystemRepository& slotRepository;
};

// The critter's skill in that slot; null when there is no such slot or it is empty.
std::shared_ptr<NewSkillHandler> SkillInSlot(const NewCharacterHandler& critter, std::int32_t slot);
