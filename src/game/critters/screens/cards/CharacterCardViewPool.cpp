/*
 * Hands out card views by wrapping a general object pool, and brings each returned view back to a
 * neutral state. Release does the cleaning, so Get can pass a view on as it is. Critter and
 * listeners are not touched here: the controller clears them before it calls Release.
 */
#include "game/critters/screens/cards/CharacterCardViewPool.h"

#include "game/critters/screens/cards/CharacterCardView.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {
constexpr int MaximumSize = 10000;
}

CharacterCardViewPool::CharacterCardViewPool()
	: viewPool(Make<ObjectPool>([this]() -> Object& { return MakeView(); }, MaximumSize)) {}

Object& CharacterCardViewPool::MakeView() {
	if (!cardTemplate) cardTemplate = Templates::Get("CharacterCardView");
	Object& card = cardTemplate->Instantiate();
	card.SetName(Format("Pool_CharacterCardView_{0}", count++));
	return card;
}

CharacterCardView& CharacterCardViewPool::Get() { return *viewPool->Get().Find<CharacterCardView>(); }

void CharacterCardViewPool::Release(CharacterCardView& view) {
	Object& card = view.object();
	// Cards may outlive the pool's disposal; they are destroyed when they come back.
	if (disposed) return card.Destroy();
	card.SetActive(false);
	// Detached, so that the card does not perish with the grid that contained it.
	card.SetParent(nullptr, false);
	card.SurviveSceneLoads();

	// Resets everything that a grid or layout group may have changed.
	Rectangle& rectangle = *view.rectangle();
	rectangle.SetAnchors({0.5f, 0.5f});
	rectangle.SetAnchoredPosition({});
	// cardTemplate is loaded by the first MakeView, so it exists for any view that came from this
	// pool.
	rectangle.SetSize(cardTemplate->root().transform().rectangle()->sizeBeyondAnchors());
	view.SetCardLayout(CardLayout::BasicWithGender);
	// SetCharacter sets the new badge again, but not the pip badge, which is therefore left on.
	view.SetNotifications(true, false);
	view.SetInteractable(true);
	viewPool->Release(card);
}

void CharacterCardViewPool::Dispose() {
	disposed = true;
	viewPool->Dispose();
}

} // namespace critters
