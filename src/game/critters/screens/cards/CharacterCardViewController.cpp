/*
 * Connects a critter's observable level and rank to a card view, and passes the view's clicks on
 * as selection or as a request for details. A view from the pool is fetched in LoadSync and given
 * back in DisposeView; in between, most methods use view without a check, so they need a loaded
 * card. The bindings to the critter are kept in characterDisposables, which is emptied on each
 * change of critter and when the controller is disposed.
 */
#include "game/critters/screens/cards/CharacterCardViewController.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardViewPool.h"
#include "game/data/Economy.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

CharacterCardViewController::CharacterCardViewController(Ref<CharacterCardView> view, ViewControllerContext& context)
	: ViewController(context, view), viewPool(view ? nullptr : resolver.Get<CharacterCardViewPool>()) {
	disposables.AddPart(characterDisposables);
	disposables.AddPart(selected);
}

Task<bool> CharacterCardViewController::Load(Ref<Object> parent, CancellationToken cancellation) {
	if (cancellation.isCancelled() || disposed()) co_return false;
	LoadSync(parent);
	co_return true;
}

void CharacterCardViewController::LoadSync(Ref<Object> parent) {
	// viewPool is null for a card with a view of its own, so loaded() has to stop such a card
	// here. A card that is already loaded also keeps its present parent.
	if (loaded() || disposed()) return;
	SetView(viewPool->Get());
	if (parent) ParentTo(parent, false);
	NormalizeSize();
	// The pool hands out views that Release has deactivated, so the controller's own state is
	// applied here.
	view->SetActive(enabled());
}

// After disposal the view may already be used by another card.
void CharacterCardViewController::Enable() {
	if (!disposed()) ViewController::Enable();
}

void CharacterCardViewController::Disable() {
	if (!disposed()) ViewController::Disable();
}

void CharacterCardViewController::SetCharacter(Critter critter) {
	// Comes first, so that the previous critter can no longer change this card.
	characterDisposables.Dispose();
	characterHandler_ = critter;
	view->SetCharacter(critter);
	if (!critter) return;

	// The maximum level depends on the rank, so both are updated on either change.
	const auto showProgress = [this](std::uint8_t) {
		// DisposeView sets view to null, and a late change must not touch it.
		if (!view) return;
		view->SetLevel(characterHandler_->currentLevel().value());
		view->SetRank(characterHandler_->rarity(), characterHandler_->currentRank().value());
	};
	characterDisposables.Add(critter->currentLevel().Bind(this, showProgress));
	// One immediate call is enough, since showProgress updates both values. It reads
	// characterHandler_, which is therefore set above.
	characterDisposables.Add(critter->currentRank().BindAndInvoke(this, showProgress));
}

void CharacterCardViewController::SetSavedCharacter(std::shared_ptr<ICharacterInstance> savedCritter) {
	const CharacterFactory& factory = Inject();
	SetCharacter(Own(factory.CreateCharacterHandlerFromInstance(std::move(savedCritter))));
}

void CharacterCardViewController::EnableBreedOverlay() {
	const Economy& economy = resolver.Reference<Economy>();
	view->EnableBreedOverlay(TimeSpan::FromSeconds(economy.BreedingCooldown()));
}

void CharacterCardViewController::MatchParentSize() { view->rectangle()->Stretch(); }

void CharacterCardViewController::BindOnSelect(SelectCallback callback) {
	// The view is bound only once, however many callbacks there are. A second binding would
	// trigger selected twice for one tap.
	if (!std::exchange(viewClickBound, true))
		view->onClick().Bind(this, [this](const Critter&) { selected.Trigger(); });
	selected.Bind(this, [this, callback = std::move(callback)] { callback(*this); });
}

void CharacterCardViewController::RemoveClickBindings() {
	// Lets the next BindOnSelect bind the view again. ResetOnClick also removes the handler of
	// PresentDetailsOnPress.
	viewClickBound = false;
	view->ResetOnClick();
	selected.Dispose();
}

void CharacterCardViewController::PresentDetailsOnPress() {
	view->onClick().Bind(this, [this](const Critter& critter) {
		if (critter) popupFactory.CreateCharacterDetails(critter->instance());
	});
}

void CharacterCardViewController::DisposeView() {
	// Cleared first, so that a second call does nothing.
	const Ref<CharacterCardView> card = std::exchange(view, nullptr);
	if (!card) return;
	card->Dispose();
	card->SetSelected(false, false);
	// The pool resets the layout flags, but not isLocked_. This has to happen before Release,
	// after which another card may own the view.
	card->SetLocked(false);
	if (viewPool) viewPool->Release(*card);
}

} // namespace critters
