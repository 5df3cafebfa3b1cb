#pragma once

#include "engine/math/Geometry.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/events/Signal.h"

class Image;
class PartyCharacterCard;
class UiButton;

// The strip of the party's five cards, with the button that opens party management.
class PartySlotsView final : public Component {
public:
	Ref<UiButton> partyButton; // left out in party management itself
	Ref<Image> partyButtonCooldownOverlay;
	std::vector<Ref<PartyCharacterCard>> partyCharacterCards;

	Signal<>& onPartyButtonClicked() { return partyButtonClicked; }
	Signal<std::int32_t>& onSlotSelected() { return slotSelected; }

	// The party button looks disabled while an overlay drains. Cancelled, it stays so.
	Task<> SetPartyChangeOnCooldown(double seconds, CancellationToken cancellation);
	// All cards but the last so many count as purchased.
	void SetLockedSlots(std::uint8_t count);
	void SetSelectedCharacter(std::int32_t index);
	Vector3 GetSlotPosition(std::int32_t index) const;
	// Throws for a slot that does not exist.
	PartyCharacterCard& CardOf(std::int32_t index) const {
		return *partyCharacterCards.at(static_cast<std::size_t>(index));
	}

	// For a party that is only shown.
	void HidePartyButton();
	void HideEmptySlots();
	void DisableInteractions();
	void HideSelectionFrame();
	void HideNotifications();

	void List(Members& m) override;
	void OnCreated() override;

private:
	Signal<> partyButtonClicked;
	Signal<std::int32_t> slotSelected;
	Tween cooldownTween;
};
