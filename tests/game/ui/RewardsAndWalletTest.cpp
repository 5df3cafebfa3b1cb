#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/requests/IBrokerWriter.h"
#include "game/rewards/IRewarder.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/Defines.h"
#include "game/ui/ShellFixture.h"
#include "game/ui/rewards/SimpleSplinePath.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/wallet/WalletView.h"
#include "game/wallet/ConsumeSource.h"
#include "kit/CacheComparison.h"
#include "kit/TestClock.h"
#include "velmora/engine/text/Label.h"

namespace {

constexpr Vector3 Middle{540, 960};

class RewardsAndWalletTest : public ShellFixture {
protected:
	RewardsAndWalletTest() : ShellFixture([](SaveBuilder& save) { save.SetAmount(ItemType::SoftCurrency, 15'250); }) {
		player.Wait(1);
	}

	void Give(ItemType item, std::int64_t amount, const RewardPresentation& presentation) {
		const auto pack = RewardPackBuilder().WithCurrency(item, amount).BuildPack();
		popups().rewarder()->PresentAndApply(pack, RewardSource::Undefined, presentation);
	}
	std::int64_t coins() { return player.Get<IBrokerReader>().Get(ItemType::SoftCurrency); }
	bool Shows(ItemType item) { return player.Sees("OverlayWalletView/" + NameOf(item)); }
};

} // namespace

TEST_F(RewardsAndWalletTest, CoinsFlyIntoTheWalletAndCountAsTheyLand) {
	const std::int64_t before = coins();
	EXPECT_EQ(player.TextOf("SoftCurrency"), "15.2K");
	Give(
		ItemType::SoftCurrency, 1'000, {.origin = Middle, .delay = 0.6f, .duration = 1.8f, .durationRandomization = 0});
	player.Wait(0.9);
	EXPECT_EQ(player.Count("RewardImage"), 15);
	player.Picture("rewards-flying");
	player.Wait(1.05);
	EXPECT_EQ(coins(), before);
	const Vector3 wallet = player.Get<UIPointsOfInterest>().WalletCurrencyPosition(ItemType::SoftCurrency);
	EXPECT_LT((player.WaitFor("RewardImage[0]").transform().worldPosition() - wallet).length(), 20);
	player.Wait(0.2);
	EXPECT_EQ(coins(), before + 1'000);
	player.Wait(1);
	EXPECT_EQ(player.TextOf("SoftCurrency"), "16.2K");
	EXPECT_EQ(player.Count("RewardImage"), 0);
}

TEST_F(RewardsAndWalletTest, IconsLandOnTheirOwnCellsThoughTheWalletMakesRoomForOthers) {
	const std::vector won{ItemType::SoftCurrency, ItemType::HardCurrency, ItemType::DungeonTicket1};
	RewardPackBuilder pack;
	for (const ItemType item : won) pack.WithCurrency(item, 5);
	popups().rewarder()->PresentAndApply(pack.BuildPack(), RewardSource::Undefined,
		{.origin = Middle, .unifyAmounts = true, .delay = 0.4f, .durationRandomization = 0, .forceShowWallet = true});
	player.Wait(1.25);
	player.Picture("rewards-landing");
	for (std::size_t i = 0; i < won.size(); ++i) {
		const Vector3 cell = player.Get<UIPointsOfInterest>().WalletCurrencyPosition(won[i]);
		const Object& icon = player.WaitFor(Format("RewardImage[{0}]", static_cast<int>(i)));
		EXPECT_LT((icon.transform().worldPosition() - cell).length(), 20) << NameOf(won[i]);
	}
}

TEST_F(RewardsAndWalletTest, ExperienceIsSharedAmongThePartyInWholeNumbers) {
	const int partySize = player.Get<IRosterReader>().GetActivePartySize();
	Give(ItemType::Xp, 3 * partySize + 1, {.origin = Middle});
	player.Wait(0.5);
	EXPECT_EQ(player.Count("RewardImage"), partySize);
	EXPECT_EQ(player.TextOf("RewardImage[0]"), "3");
}

TEST_F(RewardsAndWalletTest, ExperienceCountsAtOnceAsInTheSaveAndShowsAsItLands) {
	const auto leader = player.Get<IRosterReader>().GetPartyMember(0);
	const std::int64_t xp = leader->xp();
	Give(ItemType::Xp, player.Get<IRosterReader>().GetActivePartySize(), {.origin = Middle});
	EXPECT_EQ(leader->xp(), xp + 1);
	EXPECT_EQ(leader->currentXp().value(), xp);
	player.WaitUntil("the experience to show", [&] { return leader->currentXp().value() == xp + 1; });
}

TEST_F(RewardsAndWalletTest, ACharmInTheAirLeavesNoRoomForOneThatFallsDue) {
	IBrokerWriter& broker = player.Get<IBrokerWriter>();
	const std::int64_t limit = player.Get<Economy>().GetFreeCurrencyLimit(ItemType::TamingCharm);
	broker.TryConsume(
		ItemType::TamingCharm, broker.Get(ItemType::TamingCharm) - limit + 1, ConsumeSource::CharacterCapture);
	Give(ItemType::TamingCharm, 1, {.origin = Middle});
	player.clock().Pass(TimeSpan::FromDays(1).totalSeconds());
	player.Wait(3);
	EXPECT_EQ(broker.Get(ItemType::TamingCharm), limit);
}

TEST_F(RewardsAndWalletTest, RelicsInTheAirFillTheirSetAsInTheSave) {
	player.ExpectError("Missing equipment UI position provider"); // the tab that they fly to
	const auto set = EquipmentSet::SetEffect::LifePercentage;
	for (int relics = 0; relics < Defines::MaxEquipmentsPerSet + 3; ++relics) {
		const CharacterEquipmentInstance relic(set, 1, Rarity::Rare, EquipmentType::Weapon, RewardSource::Undefined);
		const auto pack = RewardPackBuilder().WithEquipment(relic).BuildPack();
		player.Get<RewardApplier>().ApplyRewards(*pack, RewardSource::Undefined);
		popups().rewarder()->PresentAndApply(pack, RewardSource::Undefined, {.origin = Middle});
		player.Wait(0.3, 0.1);
	}
	player.Wait(3);
	EXPECT_EQ(player.Get<IEquipmentsReader>().GetCountBinder(set).value(), Defines::MaxEquipmentsPerSet);
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
}

TEST_F(RewardsAndWalletTest, ForcedCurrenciesShowUntilTheLastPresentationIsOver) {
	struct CharmButton : ICurrencyUIPositionProvider {
		Vector3 CurrencyUIPosition() const override { return Middle; }
	};
	const auto button = std::make_shared<CharmButton>();
	player.Get<UIPointsOfInterest>().AssignCurrencyUIPositionProviderOverride(ItemType::DungeonTicket3, button);
	for (const ItemType item :
		{ItemType::DungeonTicket1, ItemType::DungeonTicket3, ItemType::XpConsumable1, ItemType::DungeonTicket2}) {
		Give(item, 1, {.origin = Middle, .forceShowWallet = true});
		player.Wait(1);
	}
	player.Wait(2);
	EXPECT_TRUE(Shows(ItemType::SoftCurrency) && Shows(ItemType::DungeonTicket1) && Shows(ItemType::DungeonTicket2));
	EXPECT_FALSE(Shows(ItemType::DungeonTicket3) || Shows(ItemType::XpConsumable1)) << "they fly elsewhere";
	player.Wait(1.5);
	EXPECT_FALSE(Shows(ItemType::DungeonTicket1) || Shows(ItemType::DungeonTicket2));
}

TEST_F(RewardsAndWalletTest, ABattleUnderAPopupAddsNoCellsAboveItNorLater) {
	const auto win = [&](ItemType item) {
		const auto pack = RewardPackBuilder().WithCurrency(item, 1).BuildPack();
		screens().gameplayRewarder()->PresentAndApply(
			pack, RewardSource::Undefined, {.origin = Middle, .forceShowWallet = true});
		player.Wait(1);
	};
	const auto popup = popups().CreateOptionsPopup(
		{.currenciesToDisplay = PopupCurrencies::HardCurrencyOnly}, PopupShowBehavior::None);
	player.Wait(1);
	win(ItemType::DungeonTicket1);
	EXPECT_TRUE(Shows(ItemType::HardCurrency) && !Shows(ItemType::DungeonTicket1));
	popup->Close();
	player.Wait(1);
	win(ItemType::DungeonTicket2);
	EXPECT_TRUE(Shows(ItemType::DungeonTicket2) && !Shows(ItemType::DungeonTicket1));
}

TEST_F(RewardsAndWalletTest, TheWalletShowsWhatTheTopPopupAsksFor) {
	const auto popup = popups().CreateOptionsPopup(
		{.currenciesToDisplay = PopupCurrencies::HardCurrencyOnly}, PopupShowBehavior::None);
	player.Wait(1);
	EXPECT_TRUE(Shows(ItemType::HardCurrency) && !Shows(ItemType::SoftCurrency));
	popup->Close();
	player.Wait(1);
	EXPECT_TRUE(Shows(ItemType::HardCurrency) && Shows(ItemType::SoftCurrency));
}

TEST_F(RewardsAndWalletTest, ARefillingCurrencyShowsItsCapOrTheTimeToItsNextUnit) {
	WalletView& wallet = *player.Show("WalletView").Find<WalletView>();
	const auto textOf = [&](std::int64_t amount, double secondsLeft) {
		wallet.Setup(
			ItemType::TamingCharm, nullptr, {amount, 20, AppDateTime::UtcNow() + TimeSpan::FromSeconds(secondsLeft)});
		return wallet.CellOf(ItemType::TamingCharm)->label->text();
	};
	EXPECT_EQ(textOf(5, 100), "5/20");
	EXPECT_EQ(textOf(0, -1), "0/20");
	EXPECT_EQ(textOf(0, 90 * 60), "1h 30m");
	EXPECT_EQ(textOf(0, 59 * 60 + 30), "59:30");
	player.Wait(1.5);
	EXPECT_EQ(wallet.CellOf(ItemType::TamingCharm)->label->text(), "59:28");
}

TEST(SimpleSplinePath, RisesHalfItsHeightAboveTheMiddle) {
	const std::vector<Vector3> arc{{0, 0}, {5, 2}, {10, 0}};
	EXPECT_EQ(SimpleSplinePath({0, 0}, {10, 0}, 4, 3).GetPoints(), arc);
}
