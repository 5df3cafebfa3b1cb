#pragma once

#include "game/critters/screens/cards/PartyCharacterCard.h"
#include "game/ui/controllers/ViewController.h"

class CharacterCardViewController;
struct SkillPerformed;

// Keeps a party slot's card in step with its critter: bars, pips, level-ups and the skills that it uses.
class PartyCharacterCardViewController final : public ViewController<PartyCharacterCard> {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	PartyCharacterCardViewController(Ref<PartyCharacterCard> view,
		std::shared_ptr<CharacterCardViewController> baseCardViewController, ViewControllerContext& context);

	void SetCharacter(Critter critter) { Show(std::move(critter), true); }
	// Animated, unless the critter is there already. Says whether it was.
	bool SetCharacterShuffle(Critter critter);
	const Critter& character() const { return character_; }

	// Marks the slot while a skill that aims at places in the party is selected.
	void SetPositionalFrame(bool isTarget, bool isSelected);
	void HidePositionalFrame() { view->SetPositionalFrame(false); }
	Transform& GetTransform() const { return view->object().transform(); }

private:
	void DisposeView() override {} // the view belongs to the strip around it
	void Show(Critter critter, bool handleEmptyLayout);
	void BindCritter();
	void RefreshNotifications();
	void OnSkillPerformed(const SkillPerformed& performed);

	const std::shared_ptr<CharacterCardViewController> baseCardViewController;
	Disposables characterDisposables;
	Critter character_;
};
