#include "game/roster/CharacterService.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/roster/RosterService.h"
#include "game/skills/NewSkillHandler.h"
#include "kit/GameServicesFixture.h"

namespace {

using enum EquipmentType;

class CharacterServiceTest : public GameServicesFixture {
protected:
	CharacterService& service() { return Get<CharacterService>(); }
	bool Equip(const ICharacterEquipmentInstance& relic) {
		return service().EquipCharacterEquipment(*Leader()->instance(), relic);
	}
	std::string Worn(EquipmentType slot) {
		const auto relic = Leader()->equipment().At(slot);
		return relic ? relic->uniqueId() : "";
	}
	std::int32_t stored() { return Get<IEquipmentsReader>().totalStoredEquipments(); }
};

} // namespace

TEST_F(CharacterServiceTest, ARelicMakesRoomForAnotherOnlyForItsRemovalPrice) {
	const auto first = GiveRelic(Weapon, 2);
	const auto second = GiveRelic(Weapon);
	const std::int64_t price = Get<Economy>().EquipmentRemovePrice(2);
	SetAmount(ItemType::SoftCurrency, price - 1);
	const float power = Leader()->powerScore().value();
	EXPECT_TRUE(Equip(*first));
	EXPECT_GT(Leader()->powerScore().value(), power);
	EXPECT_FALSE(Equip(*second));
	EXPECT_EQ(Worn(Weapon), first->uniqueId());

	SetAmount(ItemType::SoftCurrency, price);
	EXPECT_TRUE(Equip(*second));
	EXPECT_EQ(Worn(Weapon), second->uniqueId());
	EXPECT_EQ(Get<IEquipmentsReader>().GetEquipment(first->uniqueId()), first);
	EXPECT_EQ(Amount(ItemType::SoftCurrency), 0);
}

TEST_F(CharacterServiceTest, ARelicTakenOffComesBackAndADestroyedOneDoesNot) {
	const auto boot = GiveRelic(Boot, 1);
	SetAmount(ItemType::SoftCurrency, 0);
	Equip(*boot);
	std::int64_t cost = 0;
	EXPECT_FALSE(service().UnEquipCharacterEquipment(Leader()->uniqueId(), *boot, true, cost));
	SetAmount(ItemType::SoftCurrency, cost);
	EXPECT_TRUE(service().UnEquipCharacterEquipment(Leader()->uniqueId(), *boot, true, cost));
	EXPECT_EQ(stored(), 1);
	EXPECT_EQ(Disagreements(), "");

	Equip(*boot);
	service().DestroyCharacterEquipment(Leader()->uniqueId(), *boot);
	EXPECT_EQ(Worn(Boot), "");
	EXPECT_EQ(stored(), 0);
	ExpectRestart("RE[404: EquipCharacterEquipment", [&] { EXPECT_FALSE(Equip(*boot)); });
	ExpectRestart("DestroyEquipment: No equipment found in slot",
		[&] { service().DestroyCharacterEquipment(Leader()->uniqueId(), *boot); });
}

TEST_F(CharacterServiceTest, TheFirstSkillIsFreeAndShowsWhenItIsRevealed) {
	const std::string id = Leader()->uniqueId();
	SetAmount(ItemType::SoftCurrency, 0);
	const auto reveal = service().UnlockSkill(id, 2);
	EXPECT_FALSE(Leader()->skills()[2]->isPurchased());
	reveal();
	EXPECT_TRUE(Leader()->skills()[2]->isPurchased());

	ExpectRestart("RE[403: UnlockSkill", [&] { EXPECT_FALSE(service().UnlockSkill(id, 3)); });
	SetAmount(ItemType::SoftCurrency, Get<Economy>().SkillUnlockCost(3));
	ExpectRestart("skill already available: 2", [&] { service().UnlockSkill(id, 2); });
	service().UnlockSkill(id, 3)();
	EXPECT_EQ(Amount(ItemType::SoftCurrency), 0);
}

TEST_F(CharacterServiceTest, ALockedCritterCannotBeSold) {
	const auto rat = GiveCritter("rat");
	service().SetCharacterLocked(rat->uniqueId(), true);
	EXPECT_TRUE(rat->lockedState().value());
	ExpectRestart("Character is locked.", [&] { Get<RosterService>().SellCritters({rat->uniqueId()}); });
}
