/*
 * Draws a critter onto a tile of images, labels and optional parts, and turns taps into events.
 * SetCharacter writes the critter's values into the widgets once; later changes arrive through the
 * single setters. The shared state is layout_: the flags for locking and multiple selection are
 * merged into it and go through SetCardLayout, which switches the parts and picks the state icon.
 * Taps run from the press trigger through OnTap to two separate events, clicked for onClick and
 * tapped for the IClickable callback.
 */
#include "game/critters/screens/cards/CharacterCardView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/BreedCharacterCardOverlay.h"
#include "game/critters/screens/information/RankStars.h"
#include "game/events/SoundEvents.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/LongPressEventTrigger.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/text/Label.h"

#include <algorithm>

namespace critters {

void CharacterCardView::List(Members& m) {
	m("characterImage", characterImage)("cardInside", cardInside)("cardFrame", cardFrame);
	m("portraitLights", portraitLights)("cardSelectionFrame", cardSelectionFrame)("cardLevel", cardLevel);
	m("genderLayoutIcon", genderLayoutIcon)("maleIcon", maleIcon)("femaleIcon", femaleIcon);
	m("starsLayout", starsLayout)("starsIcons", starsIcons)("badge", badge)("newBadge", newBadge);
	m("pipLayout", pipLayout)("evolutionLayout", evolutionLayout)("levelLayout", levelLayout);
	m("newBadgeLayout", newBadgeLayout)("genderLayout", genderLayout)("battleTag", battleTag);
	m("pressEventTrigger", pressEventTrigger)("darkOverlay", darkOverlay)("iconDrawer", iconDrawer);
	m("stateIcons", stateIcons)("breedCharacterCardOverlay", breedCharacterCardOverlay)("layout", layout_);
}

void CharacterCardView::OnCreated() {
	pressEventTrigger->onTap().Bind(this, &CharacterCardView::OnTap);
	SetCardLayout(layout_);
}

AsyncImage& CharacterCardView::cardImage() const { return *characterImage; }

void CharacterCardView::SetCharacter(Critter critter) {
	// Stored first, because SetLevel with one argument reads the maximum level from it.
	characterHandler_ = critter;
	characterImage->SetProvider(critter);
	cardInside->object().SetActive(critter != nullptr);
	// Without a critter only the colours are set. Gender, stars, level and lock keep their last
	// values.
	if (!critter) return SetRarity(Rarity::Common);

	SetRarity(critter->rarity());
	SetGender(critter->gender());
	SetRank(critter->rarity(), critter->rank());
	SetLevel(critter->level());
	SetLocked(false);
	// HideFrame may have hidden it for the previous critter.
	cardFrame->object().SetActive(true);
	newBadge->SetActive(critter->isNew());
}

void CharacterCardView::SetCardLayout(CardLayout layout) {
	using enum CardLayout;
	if (HasFlag(layout, Role)) Log::Warning("CharacterCardView: Role layout is disabled due to performance issues.");
	// Must be stored before ShowStateIcon, which reads the flags from it.
	layout_ = layout;
	starsLayout->SetActive(HasFlag(layout, Stars));
	levelLayout->SetActive(HasFlag(layout, Level));
	// Evolution takes precedence: with both flags set, only the evolution part is shown.
	pipLayout->SetActive(HasFlag(layout, Pips) && !HasFlag(layout, Evolution));
	evolutionLayout->SetActive(HasFlag(layout, Evolution));
	newBadgeLayout->SetActive(HasFlag(layout, NewBadge));
	genderLayout->SetActive(HasFlag(layout, Gender));
	battleTag->object().SetActive(HasFlag(layout, Battle));
	ShowStateIcon();
}

// The order of stateIcons is the priority. If two entries match, such as Locked and Selected, the
// earlier one wins and the other stays invisible. Without a match the dark overlay goes too.
void CharacterCardView::ShowStateIcon() {
	const auto state = std::ranges::find_if(stateIcons, [&](const auto& icon) { return HasFlag(layout_, icon.flag); });
	const bool hasState = state != stateIcons.end();
	darkOverlay->SetActive(hasState);
	iconDrawer->object().SetActive(hasState);
	if (!hasState) return;
	iconDrawer->SetSprite(state->sprite);
	iconDrawer->SetTint(state->color);
	iconDrawer->object().transform().SetScale(state->scale);
}

void CharacterCardView::SetRarity(Rarity rarity) {
	cardFrame->SetTint(ToColor(rarity));
	battleTag->SetTint(ToColor(rarity));
	cardInside->SetTint(ToDarkColor(rarity));
	// Each light keeps its own alpha, only the colour changes.
	for (const auto& light : portraitLights) light->SetTint(ToLightColor(rarity).WithAlpha(light->alpha()));
}

void CharacterCardView::SetGender(Gender gender) {
	genderLayoutIcon->SetSprite(gender == Gender::Female ? femaleIcon : maleIcon);
}

void CharacterCardView::SetRank(Rarity rarity, std::int32_t rank) {
	ShowEarnedStars(starsIcons, std::min(rank, MaxRank(rarity)));
}

void CharacterCardView::SetLevel(std::int32_t level, std::int32_t maxLevel) {
	// With a maximum of 10, level 0 is shown as "1", level 9 as "10" and level 10 as "MAX".
	cardLevel->SetText(level == maxLevel ? "MAX" : std::to_string(level + 1));
}

void CharacterCardView::SetLevel(std::int32_t level) {
	if (characterHandler_) SetLevel(level, characterHandler_->maxLevel());
}

void CharacterCardView::SetLocked(bool locked) {
	isLocked_ = locked;
	SetCardLayout(WithFlag(layout_, CardLayout::Locked, locked));
}

// The two markings are independent: clearing the flag leaves the frame as it is, and the other way
// round.
void CharacterCardView::SetSelected(bool selected, bool multipleLayout) {
	if (multipleLayout) return SetCardLayout(WithFlag(layout_, CardLayout::Selected, selected));
	cardSelectionFrame->SetActive(selected);
}

void CharacterCardView::SetNotifications(bool pip, bool isNew) {
	badge->SetActive(pip);
	newBadge->SetActive(isNew);
}

void CharacterCardView::EnableBreedOverlay(TimeSpan totalTime) {
	if (!characterHandler_) return;
	auto& overlay = activeBreedCharacterCardOverlay;
	// A later call sets up the existing overlay again instead of stacking a second one on the
	// card.
	if (!overlay) overlay = breedCharacterCardOverlay.Instantiate(&object()).Find<BreedCharacterCardOverlay>();
	overlay->Setup(*characterHandler_, totalTime);
}

// Selection frame, lock and layout are not reset here. CharacterCardViewController::DisposeView
// and the card pool take care of them.
void CharacterCardView::Dispose() {
	characterImage->SetProvider(nullptr);
	characterHandler_ = nullptr;
	clicked.Dispose();
	tapped.Dispose();
	forwardsTaps = true;
	if (activeBreedCharacterCardOverlay) activeBreedCharacterCardOverlay->object().Destroy();
}

Ref<IClickable> CharacterCardView::Instantiate(Object& parent, bool worldPosStays) {
	return CopyClickable(object(), parent, worldPosStays).Find<CharacterCardView>();
}

bool CharacterCardView::interactable() const { return pressEventTrigger->enabled(); }

void CharacterCardView::SetInteractable(bool interactable) { pressEventTrigger->SetEnabled(interactable); }

void CharacterCardView::RemoveAllListeners() {
	tapped.Dispose();
	// The handlers of clicked stay bound. Only OnTap checks this flag, so Invoke still reaches
	// them.
	forwardsTaps = false;
}

void CharacterCardView::OnTap() {
	if (forwardsTaps) Click();
	tapped.Trigger();
}

void CharacterCardView::Click() {
	if (clicked.handlerCount() == 0) return;
	PlayUISoundEvent::Trigger(UiSound::Click);
	// Handlers receive null if the card is empty.
	clicked.Set(characterHandler_);
}

} // namespace critters
