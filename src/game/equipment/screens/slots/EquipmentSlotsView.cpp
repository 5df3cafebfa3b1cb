/*
 * Routes taps on the slots to two events, shows a critter's items in them, and times the
 * celebration of a newly activated set bonus. SetIcons comes first, since it registers the icons
 * that the bonus rows look up later. SetCharacter fills the slots, lets SetEffectsView recompute
 * its rows and remembers the row that became active. AnimateSetEffectButton then uses up that row:
 * the matching slots jump, and a timed callback hands over to SetEffectsView::Reveal.
 */
#include "game/equipment/screens/slots/EquipmentSlotsView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/slots/EquipmentSlotView.h"
#include "game/equipment/screens/slots/SetEffectsView.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

namespace {

// In seconds.
constexpr double JumpDelay = 0.05;
constexpr double RevealDelay = 0.6;
constexpr double RevealDelayPerSlot = 0.1;

} // namespace

void EquipmentSlotsView::List(Members& m) { m("slotView", slotView)("setEffects", setEffects)("tooltip", tooltip); }

void EquipmentSlotsView::OnCreated() {
	for (const auto& slot : slotView) {
		slot->button->clicked().Bind(this, [this, slot] {
			if (!slot->item()) onSlotSelected.Set(slot);
		});
		slot->equipmentCard->onClick().Bind(
			this, [this](const Ref<EquipmentCard>& card) { onEquipmentSelected.Set(card); });
	}
}

void EquipmentSlotsView::OnDestroyed() {
	// Killed rather than completed: the sequence's callback captures this and must not run once
	// the view is gone.
	slotMotion.Kill();
	characterDisposables.Dispose();
}

void EquipmentSlotsView::SetIcons(const EquipmentInfoManager& info, IconCacheProvider& icons) {
	for (const auto& slot : slotView)
		slot->SetIcon(icons.GetIcon(info.GetEquipmentDefaultIconAddress(slot->equipmentType)));
	for (const EquipmentSet& set : info.GetAllSets())
		setEffects->AddSetIconProvider(set.setEffect, icons.GetSetIcon(set.setEffect));
}

void EquipmentSlotsView::SetCharacter(const NewCharacterHandler& critter, const IEquipmentsReader& inventory) {
	// Drops the badge bindings of the previous call, which would otherwise pile up on the same
	// slots.
	characterDisposables.Dispose();
	StopMotion();
	std::vector<const EquipmentSet*> wornPieces;
	for (const auto& [type, item] : critter.equipment()) {
		if (item && item->set()) wornPieces.push_back(item->set());
		EquipmentSlotView& slot = GetSlotOfType(type);
		slot.SetEquipmentCard(item);
		characterDisposables.Add(inventory.equipmentTypeNews(type).BindAndInvoke(
			&slot, [&slot](std::int32_t count) { slot.SetHasNewEquipment(count > 0); }));
	}
	lastChangedEffectIndex = setEffects->EvaluateSetEffects(wornPieces);
}

void EquipmentSlotsView::AnimateSetEffectButton(const ICharacterEquipmentInstance* item) {
	// Cleared even when nothing gets animated, so that a later call cannot replay an old row.
	const auto row = std::exchange(lastChangedEffectIndex, std::nullopt);
	if (!row || !item) return;
	// Must come before Conceal, because SetEffectsView::StopMotion sets the scale of all rows back
	// to 1.
	StopMotion();
	setEffects->Conceal(*row);

	Sequence celebration;
	double revealTime = RevealDelay;
	for (const auto& slot : slotView) {
		if (!slot->item() || slot->item()->equipmentInstance()->set() != item->set()) continue;
		slot->AddJump(celebration, JumpDelay);
		// The jumps share one start time; a matching piece only delays the reveal. Three pieces
		// give 0.6 + 3 * 0.1 = 0.9 seconds.
		revealTime += RevealDelayPerSlot;
	}
	// Completing a sequence early skips its callbacks, so stopping the jump also cancels the reveal.
	slotMotion = celebration.InsertCallback(revealTime, [this, row, type = item->equipmentType()] {
		// Looks up the slot's position when the callback runs, so the row starts from where the
		// slot is at that moment.
		setEffects->Reveal(*row, GetSlotOfType(type).object().transform().worldPosition());
	});
}

void EquipmentSlotsView::StopMotion() {
	slotMotion.CompleteAndKill();
	// Brings back a row that was concealed for a reveal that will no longer come.
	setEffects->StopMotion();
}

void EquipmentSlotsView::HideSetEffects() { setEffects->HideList(); }

bool EquipmentSlotsView::showsSetEffects() const { return setEffects->showsList(); }

void EquipmentSlotsView::Disable() {
	tooltip->Hide();
	StopMotion();
	HideSetEffects();
}

EquipmentSlotView& EquipmentSlotsView::GetSlotOfType(EquipmentType type) const {
	const auto slot = std::ranges::find(slotView, type, [](const auto& each) { return each->equipmentType; });
	if (slot == slotView.end()) throw ArgumentException("There is no slot for " + ToText(type));
	return **slot;
}

void EquipmentSlotsView::MarkSlots(const std::function<bool(EquipmentType)>& isSelected) {
	for (const auto& slot : slotView) slot->SetSelectionState(isSelected(slot->equipmentType));
}

Ref<EquipmentCard> EquipmentSlotsView::GetFirstNotNullSlotCard() const {
	for (const auto& slot : slotView) {
		if (slot->item()) return slot->equipmentCard;
	}
	return nullptr;
}

void EquipmentSlotsView::ResetSlotsTransforms() {
	for (const auto& slot : slotView) slot->ResetTransform();
}

} // namespace critters
