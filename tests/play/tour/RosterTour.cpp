/*
 * Shows the roster with its bonuses, inventory and skills, and the popups for expanding it and for
 * upgrading or selling relics. FillWardrobe puts a known set of relics into the save, and
 * DressLeader later equips some of them in the running game, so stops that pose with DressLeader,
 * directly or through another step, also prepare with FillWardrobe. The remaining relics fill the
 * inventory that CompareRelics picks from.
 */
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"
#include "game/roster/CharacterService.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "play/equipment/Wardrobe.h"
#include "play/tour/Tour.h"

namespace {

// Two outfits that are nearly complete, and odd pieces of other sets.
void FillWardrobe(SaveBuilder& save) {
	save.Load<InventoryStorage>().equipments = {};
	for (int i = 0; i < 40; ++i) {
		// The first six relics go to sets 2, 2, 2, 2, 3 and 3, as i / 4 is a whole number. From
		// the seventh on, the sets run from 1 to 14 in turn: relic 6 gets set 7, relic 13 set 14
		// and relic 14 set 1.
		const auto set = static_cast<Wardrobe::SetEffect>(i < 6 ? 2 + i / 4 : 1 + i % 14);
		// Types, rarities and levels cycle at different lengths, 6, 5 and 3, which mixes them.
		// Relic 14, for instance, has type 3, a rarity four steps above Common and level 2.
		Wardrobe::Store(save, "relic" + std::to_string(i), set, static_cast<EquipmentType>(1 + i % 6), i % 5,
			static_cast<Rarity>(static_cast<int>(Rarity::Common) + i % 5))
			.SetLevel(i % 3);
	}
}

// The leader wears something in every slot but the last.
void DressLeader(TestPlayer& player) {
	const auto leader = Wardrobe::Leader(player);
	for (const auto& relic : player.Get<IEquipmentsReader>().GetAllEquipments()) {
		// Passes over boots, which leaves that slot empty, and over slots that are already filled.
		// Without the second check, later relics of a type would be equipped over earlier ones.
		if (relic->equipmentType() == EquipmentType::Boot || leader->equipment().At(relic->equipmentType())) continue;
		player.Get<CharacterService>().EquipCharacterEquipment(*leader->instance(), *relic);
	}
	player.Wait(4);
}

void CompareRelics(TestPlayer& player) {
	// Dressing comes first, so that the weapon slot is filled and the tapped relic has something
	// to be compared with.
	DressLeader(player);
	player.Tap("RosterPopupView/Weapon");
	player.Wait(1);
	player.Tap("Wardrobe/VirtualGridCellContainer[1]");
}

void ShowBonuses(TestPlayer& player) {
	DressLeader(player);
	player.Tap("RosterPopupView/BonusButton");
}

void ShowSkill(TestPlayer& player) {
	player.Tap("SkillsTab");
	player.Tap("Skill1");
}

void OpenUpgrade(TestPlayer& player) {
	const auto icons = player.scope().Create<IconCacheProvider>();
	// Takes the first relic of the highest rarity. This stop prepares no wardrobe, so the save it
	// starts from must already hold at least one relic.
	const auto relic = std::ranges::max(
		player.Get<IEquipmentsReader>().GetAllEquipments(), {}, &ICharacterEquipmentInstance::rarity);
	const auto handler = MakeEquipmentHandler(relic, player.Get<EquipmentInfoManager>(), *icons);
	// The handler is made with a reference to the icon cache. Capturing the cache in the callback
	// keeps hold of it while the popup is open, and it is disposed only on dismissal.
	player.Get<PopupFactory>().CreateEquipmentUpgrade(handler, nullptr, false)->onDismissComplete().Bind([icons] {
		icons->Dispose();
	});
}

void TickTwo(TestPlayer& player) {
	player.Wait(1);
	// The first two cells, so the sale needs at least two relics, which FillWardrobe provides.
	player.Tap("Shelves/VirtualGridCellContainer[0]");
	player.Tap("Shelves/VirtualGridCellContainer[1]");
}

void OfferExpansion(TestPlayer& player) {
	// The handler is given the factory and brings up the popup itself, which is why the stop waits
	// for OptionsPopupView.
	player.Get<RosterSizeExpansionHandler>().HandleRosterExpansion(player.Get<PopupFactory>());
}

const TourStops roster{
	{.name = "Roster",
		.shows = "RosterPopupView",
		.tap = "MenuTabView/Roster",
		.pose = DressLeader,
		.prepare = FillWardrobe,
		.isMain = true},
	{.name = "RosterBonuses",
		.shows = "RosterPopupView",
		.tap = "MenuTabView/Roster",
		.pose = ShowBonuses,
		.prepare = FillWardrobe,
		.isRepeatable = false},
	{.name = "RosterInventory",
		.shows = "RosterPopupView",
		.tap = "MenuTabView/Roster",
		.pose = CompareRelics,
		.prepare = FillWardrobe,
		.isRepeatable = false},
	{.name = "RosterSkills",
		.shows = "RosterPopupView",
		.tap = "MenuTabView/Roster",
		.pose = ShowSkill,
		.isRepeatable = false},
	{.name = "RosterExpansion", .shows = "OptionsPopupView", .open = OfferExpansion},
	{.name = "RelicUpgrade", .shows = "EquipmentUpgradePopupView", .open = OpenUpgrade},
	{.name = "RelicSale",
		.shows = "SellEquipmentPopupView",
		.open = [](TestPlayer& player) { player.Get<PopupFactory>().CreateEquipmentSell(); },
		.pose = TickTwo,
		.prepare = FillWardrobe},
};

} // namespace
