#include "game/equipment/EquipmentService.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/IEquipmentsWriter.h"
#include "game/equipment/OfflineEquipmentClient.h"
#include "game/events/QuestEvents.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/CharacterService.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/text/Format.h"

namespace {

using enum EquipmentType;
constexpr auto Set = EquipmentSet::SetEffect::AttackPercentage;

class EquipmentServiceTest : public GameServicesFixture {
protected:
	EquipmentServiceTest() { SetAmount(ItemType::SoftCurrency, 0); }

	EquipmentService& service() { return Get<EquipmentService>(); }
	IEquipmentsWriter& cache() { return Get<IEquipmentsWriter>(); }

	bool Upgrade(const std::string& id) {
		const auto handler = Make<EquipmentHandler>(cache().GetEquipment(id), nullptr, nullptr, nullptr);
		return service().TryUpgradingItem(handler, nullptr, {}, true).result();
	}
	// Writes down what the screens hear from now on.
	void Listen() {
		const auto note = [this](const char* name) {
			return [this, name](std::int32_t count) { heard += Format("{0}={1} ", name, count); };
		};
		cache().GetCountBinder(Set).Bind(note("stored"));
		cache().GetNewItemsBinder(Set).Bind(note("newOfSet"));
		cache().equipmentTypeNews(Weapon).Bind(note("newWeapons"));
		cache().totalNewItemsBinder().Bind(note("new"));
		cache().equipmentsAddedBinder().Bind([this] { heard += "added "; });
		cache().equipmentsRemovedBinder().Bind([this] { heard += "removed "; });
		cache().manyEquipmentsRemovedBinder().Bind(
			[this](const IEquipmentsReader::Equipments& relics) { heard += Format("batch={0} ", relics.size()); });
	}

	std::string heard;
};

} // namespace

TEST_F(EquipmentServiceTest, CountersFollowEachRelicBeforeItIsAnnounced) {
	Listen();
	const std::string id = GiveRelic(Weapon)->uniqueId();
	EXPECT_EQ(std::exchange(heard, ""), "stored=1 newOfSet=1 newWeapons=1 new=1 added ");
	service().Inspect(id);
	service().Inspect(id);
	EXPECT_EQ(std::exchange(heard, ""), "newOfSet=0 newWeapons=0 new=0 ");
	EXPECT_TRUE(cache().HasEquipmentsForSlot(Weapon));
	EXPECT_EQ(Disagreements(), "");

	Get<IRewarderService>().ApplyRewardPack(service().Sell(id).get(), RewardSource::EquipmentSell);
	EXPECT_EQ(heard, "stored=0 removed ");
	EXPECT_FALSE(cache().HasEquipmentsForSlot(Weapon));
	EXPECT_EQ(Amount(ItemType::SoftCurrency), Get<Economy>().EquipmentSellPrice(0));
}

TEST_F(EquipmentServiceTest, ABatchIsSoldWithOneAnnouncement) {
	const std::vector ids{GiveRelic(Weapon, 1)->uniqueId(), GiveRelic(Weapon, 3)->uniqueId()};
	const auto kept = GiveRelic(Boot);
	Listen();
	Get<IRewarderService>().ApplyRewardPack(service().SellMany(ids).get(), RewardSource::EquipmentSell);
	EXPECT_EQ(heard, "stored=1 newOfSet=1 newWeapons=0 new=1 batch=2 ");
	EXPECT_EQ(
		Amount(ItemType::SoftCurrency), Get<Economy>().EquipmentSellPrice(1) + Get<Economy>().EquipmentSellPrice(3));
	IEquipmentsReader::Equipments left;
	cache().AggregateEquipmentsOfSet(Set, left);
	cache().AggregateEquipmentsOfType(Collar, left);
	EXPECT_EQ(left, IEquipmentsReader::Equipments{kept});
}

TEST_F(EquipmentServiceTest, TheBackendSellsNothingOfARefusedBatch) {
	const std::string id = GiveRelic(Weapon)->uniqueId();
	for (const std::string& second : {id, std::string(" "), std::string("unknown")}) {
		EXPECT_EQ(Get<IEquipmentClient>().SellMany({id, second}, {}).result().code, 400) << second;
	}
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("Equipment not found in inventory: " + id, [&] { service().SellMany({id, id}); });
}

TEST_F(EquipmentServiceTest, EveryAttemptIsPaidAndCountedUntilTheLastLevel) {
	const auto relic = GiveRelic(Armor);
	const std::int64_t price = Get<Economy>().EquipmentUpgradePrice(0);
	ExpectRestart("RE[403: TryUpgradingItem", [&] { EXPECT_FALSE(Upgrade(relic->uniqueId())); });

	SetAmount(ItemType::SoftCurrency, 1000 * price);
	int attempts = 0;
	QuestEvents::onEquipmentUpgradeAttempt.Bind([&] { ++attempts; });
	for (int level = 0; level < 15 && attempts < 500;) {
		level += Upgrade(relic->uniqueId());
		ASSERT_EQ(cache().GetEquipment(relic->uniqueId())->level(), level);
	}
	EXPECT_GT(attempts, 15);
	EXPECT_EQ(Amount(ItemType::SoftCurrency), (1000 - attempts) * price);
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("RE[400: TryUpgradingItem", [&] { EXPECT_FALSE(Upgrade(relic->uniqueId())); });
}

TEST_F(EquipmentServiceTest, AWornRelicIsUpgradedOnItsCritter) {
	SetAmount(ItemType::SoftCurrency, 100'000);
	Get<CharacterService>().EquipCharacterEquipment(*Leader()->instance(), *GiveRelic(Weapon, 5));
	const float power = Leader()->powerScore().value();
	EXPECT_TRUE(service().TryUpgradingItem(Leader()->equipment().At(Weapon), Leader(), {}, true).result());
	EXPECT_GT(Leader()->powerScore().value(), power);
}
