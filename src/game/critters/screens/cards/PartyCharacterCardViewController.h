#pragma once

#include "game/critters/screens/cards/PartyCharacterCard.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class CharacterCardViewController;
struct SkillPerformed;

// Updates the card of a party slot: health, experience, notifications, level-ups, and the skills that the critter uses.
class PartyCharacterCardViewController final : public ViewController<PartyCharacterCard> {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	PartyCharacterCardViewController(Ref<PartyCharacterCard> view,
		std::shared_ptr<CharacterCardViewController> baseCardViewController, ViewControllerContext& context);

	void SetCharacter(Critter critter) { Show(std::move(critter), true); }
	// Animates the change of critters. Returns false if the critter is already shown.
	bool SetCharacterShuffle(Critter critter);
	const Critter& character() const { return character_; }

	// Highlights the slot while the player selects a skill that targets party positions.
	void SetPositionalFrame(bool isTarget, bool isSelected);
	void HidePositionalFrame() { view->SetPositionalFrame(false); }
	Transform& GetTransform() const { return view->object().transform(); }

private:
	void DisposeView() override {} // the view belongs to the party bar
	void Show(Critter critter, bool handleEmptyLayout);
	void BindCritter();
	void RefreshNotifications();
	void OnSkillPerformed(const SkillPerformed& performed);

	const std::shared_ptr<CharacterCardViewController> baseCardViewController;
	Disposables characterDisposables;
	Critter character_;
};

} // namespace critters
