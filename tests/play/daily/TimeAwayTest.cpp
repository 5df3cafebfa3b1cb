#include "game/afk/IAfkRewardsReader.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/save/InventoryStorage.h"
#include "play/QuietPlay.h"

namespace {

class TimeAway : public QuietPlay {
protected:
	void SetUp() override {
		Start([](SaveBuilder& save) { save.Load<InventoryStorage>().equipments = {}; });
		coinsBefore = Amount(ItemType::SoftCurrency);
		StayAway(3);
	}

	void StayAway(double hours) {
		player.Pause();
		player.Resume(TimeSpan::FromHours(hours));
		player.WaitFor("AfkRewardsPopupView");
	}

	void SellARelic() {
		player.Tap("AfkEquipmentCell[0]");
		player.Tap("AfkRewardsPopupView/Sell");
	}

	int relicsWaiting() { return static_cast<int>(player.Get<IAfkRewardsReader>().GetEquipmentRewards().size()); }

	std::int64_t coinsBefore = 0;
};

} // namespace

TEST_F(TimeAway, SoldRelicsBecomeCoinsAndTheRestIsCollected) {
	const int relics = relicsWaiting();
	const std::int64_t coins = player.Get<IAfkRewardsReader>().accumulatedSoftCurrency();
	player.Back();
	SellARelic();
	player.WaitUntilGone("AfkRewardsPopupView/Sell");
	SellARelic();
	EXPECT_TRUE(player.TextOf("SetCount").ends_with(Format("[{0}/30]", relics - 2)));
	player.Tap("AfkRewardsPopupView/Collect");
	ExpectRewardsToLand();
	EXPECT_FALSE(player.Sees("AfkRewardsPopupView"));
	EXPECT_EQ(player.Get<IEquipmentsReader>().totalStoredEquipments(), relics - 2);
	EXPECT_GT(Amount(ItemType::SoftCurrency), coinsBefore + coins);
}

TEST_F(TimeAway, APopupThatIsReplacedTakesBackItsSalesEvenWhileTheyFly) {
	const int relics = relicsWaiting();
	SellARelic();
	StayAway(0.5);
	ExpectRewardsToLand();
	EXPECT_EQ(Amount(ItemType::SoftCurrency), coinsBefore);
	EXPECT_GE(relicsWaiting(), relics);
	EXPECT_EQ(player.Count("AfkRewardsPopupView"), 1);
}
