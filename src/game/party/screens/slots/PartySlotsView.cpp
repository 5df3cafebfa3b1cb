#include "game/party/screens/slots/PartySlotsView.h"

#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/critters/screens/cards/PartyCharacterCard.h"
#include "game/rules/UIButtonStyle.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

void PartySlotsView::List(Members& m) {
	m("partyCharacterCards", partyCharacterCards);
	m.Optional("partyButton", partyButton).Optional("partyButtonCooldownOverlay", partyButtonCooldownOverlay);
}

void PartySlotsView::OnCreated() {
	if (partyButtonCooldownOverlay) partyButtonCooldownOverlay->SetEnabled(false);
	if (partyButton) partyButton->clicked().Bind(this, [this] { partyButtonClicked.Trigger(); });
	for (std::int32_t slot = 0; slot < std::ssize(partyCharacterCards); ++slot)
		CardOf(slot).button->clicked().Bind(this, [this, slot] { slotSelected.Trigger(slot); });
}

Task<> PartySlotsView::SetPartyChangeOnCooldown(double seconds, CancellationToken cancellation) {
	partyButton->SetButtonStyle(UIButtonStyle::Disabled);
	partyButtonCooldownOverlay->SetEnabled(true);
	partyButtonCooldownOverlay->SetFillAmount(1);
	cooldownTween.Kill();
	cooldownTween = FillTo(*partyButtonCooldownOverlay, 0, seconds).SetEasing(Easing::Linear);
	co_await Delay(seconds, cancellation);
	partyButton->SetButtonStyle(UIButtonStyle::Neutral);
	partyButton->DoMotion();
	partyButton->SetInteractable(true);
}

void PartySlotsView::SetLockedSlots(std::uint8_t count) {
	for (std::int32_t slot = 0; slot < std::ssize(partyCharacterCards) - count; ++slot) CardOf(slot).SetAsPurchased();
}

void PartySlotsView::SetSelectedCharacter(std::int32_t index) {
	HideSelectionFrame();
	CardOf(index).Select();
}

Vector3 PartySlotsView::GetSlotPosition(std::int32_t index) const { return CardOf(index).cardUIPosition(); }

void PartySlotsView::HidePartyButton() { partyButton->SetActive(false); }

void PartySlotsView::HideEmptySlots() {
	for (const auto& card : partyCharacterCards) card->object().SetActive(card->character() != nullptr);
}

void PartySlotsView::DisableInteractions() {
	for (const auto& card : partyCharacterCards) {
		card->baseCard->RemoveAllListeners();
		card->button->RemoveAllListeners();
	}
}

void PartySlotsView::HideSelectionFrame() {
	for (const auto& card : partyCharacterCards) card->DeSelect();
}

void PartySlotsView::HideNotifications() {
	for (const auto& card : partyCharacterCards) {
		card->SetNotificationPip(false);
		card->baseCard->SetNotifications(false, false);
		card->SetEvolutionLayout(false);
	}
}

} // namespace critters
