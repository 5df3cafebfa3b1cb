#pragma once

#include "game/events/Signal.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class Image;
}

namespace critters {

class PartyCharacterCard;
class UiButton;

// A row with the cards of the party's five slots, and the button that opens party management.
class PartySlotsView final : public Component {
public:
	Ref<UiButton> partyButton; // absent in party management itself
	Ref<Image> partyButtonCooldownOverlay;
	std::vector<Ref<PartyCharacterCard>> partyCharacterCards;

	Signal<>& onPartyButtonClicked() { return partyButtonClicked; }
	Signal<std::int32_t>& onSlotSelected() { return slotSelected; }

	// Disables the party button while an overlay shows the remaining cooldown. When cancelled, the button stays
	// disabled.
	Task<> SetPartyChangeOnCooldown(double seconds, CancellationToken cancellation);
	// Shows the last slots, as many as given, as not purchased.
	void SetLockedSlots(std::uint8_t count);
	void SetSelectedCharacter(std::int32_t index);
	Vector3 GetSlotPosition(std::int32_t index) const;
	// Throws when the slot does not exist.
	PartyCharacterCard& CardOf(std::int32_t index) const {
		return *partyCharacterCards.at(static_cast<std::size_t>(index));
	}

	// For a party that can only be looked at.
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

} // namespace critters
