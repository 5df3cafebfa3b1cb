/*
 * Opens popups on critters, relics and items straight through PopupFactory instead of tapping a
 * way to them. The steps that concern a critter share Leader, so they show the same party member
 * as long as the party stays as it is. The two stops with an animation to sit through, Hatching
 * and SkillUnlock, add a fixed wait as their pose.
 */
#include "game/critters/ICharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/roster/IRosterReader.h"
#include "game/ui/popups/PopupFactory.h"
#include "play/tour/Tour.h"

namespace {

std::shared_ptr<NewCharacterHandler> Leader(TestPlayer& player) {
	const auto& roster = player.Get<IRosterReader>();
	// The first party member counts as the leader. The party must not be empty, as front() has no
	// valid result then.
	return roster.GetCharacterHandler(roster.partyMembers().front());
}

void ShowCritter(TestPlayer& player) { player.Get<PopupFactory>().CreateCharacterDetails(Leader(player)->instance()); }

void ShowRelic(TestPlayer& player) {
	const auto& info = player.Get<EquipmentInfoManager>();
	const auto relics = player.Get<IEquipmentsReader>().GetAllEquipments();
	// Takes the relic of the highest rarity, and the first of them on a tie: of rarities 1, 3 and
	// 3 it picks the second relic. There must be at least one relic, since the maximum of an empty
	// range is undefined.
	const auto relic = std::ranges::max(relics, {}, &ICharacterEquipmentInstance::rarity);
	// The icon address is dereferenced unchecked, so the relic's type and set must have one.
	const auto handler = Make<EquipmentHandler>(relic,
		*info.GetEquipmentIconAddress(relic->equipmentType(), relic->set()), info.GetSetIconAddress(relic->set()),
		info.GetSetByEffect(relic->set()));
	// The callback captures the handler and disposes it once the popup is dismissed. Disposing it
	// at the end of this step would pull it away from a popup that is still open.
	player.Get<PopupFactory>().CreateEquipmentDetails(handler)->onDismissComplete().Bind(
		[handler] { handler->Dispose(); });
}

void ShowTreat(TestPlayer& player) { player.Get<PopupFactory>().CreateItemDetails(ItemType::XpConsumable3, 12500); }

void ShowStats(TestPlayer& player) { player.Get<PopupFactory>().CreateTotalStatsPopup(Leader(player)); }

void ShowTraits(TestPlayer& player) { player.Get<PopupFactory>().CreateTraitAffinityPopup(); }

void Hatch(TestPlayer& player) {
	player.Get<PopupFactory>().OpenCharacterPresenter(Leader(player), CharacterPresenterType::Hatch);
}

// With a skill that the leader has already, so that nothing is bought however often it opens.
void SpinForSkill(TestPlayer& player) { player.Get<PopupFactory>().CreateSkillUnlockPopup(Leader(player), 1); }

void WaitForTheReveal(TestPlayer& player) { player.Wait(3); }

const TourStops critters{
	{.name = "CritterDetails", .shows = "CharacterDetailsPopupView", .open = ShowCritter},
	{.name = "RelicDetails", .shows = "EquipmentDetailsPopupView", .open = ShowRelic},
	{.name = "ItemDetails", .shows = "ItemDetailsPopupView", .open = ShowTreat},
	{.name = "TotalStats", .shows = "TotalStatsPopupView", .open = ShowStats},
	{.name = "TraitTable", .shows = "TraitAffinityPopupView", .open = ShowTraits},
	{.name = "Hatching", .shows = "CharacterPresenterView", .open = Hatch, .pose = WaitForTheReveal, .isMain = true},
	{.name = "SkillUnlock", .shows = "SkillUnlockPopupView", .open = SpinForSkill, .pose = WaitForTheReveal},
};

} // namespace
