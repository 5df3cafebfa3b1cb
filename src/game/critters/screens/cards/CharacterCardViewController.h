#pragma once

#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class CharacterCardViewPool;
class ICharacterInstance;

// Shows a live critter on a card, and keeps level and stars up to date. Without a view it takes one from the card pool
// when it loads, and returns it when it is disposed. A given view stays where it is.
class CharacterCardViewController : public ViewController<CharacterCardView> {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using SelectCallback = std::function<void(CharacterCardViewController& card)>;

	CharacterCardViewController(Ref<CharacterCardView> view, ViewControllerContext& context);

	// Both complete immediately.
	using IViewController::Load;
	Task<bool> Load(Ref<Object> parent, CancellationToken cancellation) override;
	void LoadSync(Ref<Object> parent = nullptr);
	void Enable() override;
	void Disable() override;

	// Null empties the card.
	virtual void SetCharacter(Critter critter);
	// Creates a live critter from a saved one. It is disposed with the card.
	void SetSavedCharacter(std::shared_ptr<ICharacterInstance> savedCritter);
	const Critter& characterHandler() const { return characterHandler_; }

	CardLayout layout() const { return view->layout(); }
	void SetLayout(CardLayout layout) { view->SetCardLayout(layout); }
	// Both show the selection frame. For a check mark set the flag CardLayout::Selected.
	void SetSelected(bool selected) { view->SetSelected(selected, false); }
	void SetSelectionState(bool selected) { SetSelected(selected); }
	void SetLocked(bool locked) { view->SetLocked(locked); }
	bool ViewLocked() const { return view->isLocked(); }
	void SetDismissState(bool isSet) { SetFlag(CardLayout::Dismiss, isSet); }
	void SetSellState(bool isSet) { SetFlag(CardLayout::Sell, isSet); }
	void SetHealingState(bool isSet) { SetFlag(CardLayout::Healing, isSet); }
	void RemoveNewBadge() { SetFlag(CardLayout::NewBadge, false); }
	void EnableBreedOverlay();
	void HideFrame() { view->HideFrame(); }

	void NormalizeSize() { GetTransform().SetScale(1); }
	void MatchParentSize();
	void SetViewName(std::string name) { view->object().SetName(std::move(name)); }
	Transform& GetTransform() const { return view->object().transform(); }

	void BindOnSelect(SelectCallback callback);
	void RemoveClickBindings();
	void PresentDetailsOnPress();

protected:
	void DisposeView() override;

	Disposables characterDisposables; // the bindings to the present critter

private:
	void SetFlag(CardLayout flag, bool isSet) { SetLayout(WithFlag(layout(), flag, isSet)); }

	const std::shared_ptr<CharacterCardViewPool> viewPool; // null for a card with a view of its own
	Critter characterHandler_;
	bool viewClickBound = false;
	BindableEvent<> selected;
};

} // namespace critters
