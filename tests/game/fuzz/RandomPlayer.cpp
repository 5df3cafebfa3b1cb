#include "game/fuzz/RandomPlayer.h"

#include "game/campaign/gameplay/GameplayService.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/requests/BackendBroker.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterReader.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/DungeonStorage.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/text/Format.h"

#include <gtest/gtest.h>

namespace {

constexpr double Day = 86400;
// Each of these costs a start of the game, so they are rare.
constexpr int AttemptsPerForbiddenRequest = 15;

} // namespace

RandomPlayer::RandomPlayer(std::uint64_t seed) : dice(seed) {
	Random::Seed(seed);
	BeginRun();
}

void RandomPlayer::Play(int requests) {
	while (requestsMade < requests && !testing::Test::HasFailure()) Move();
}

void RandomPlayer::Move() {
	using P = RandomPlayer;
	static const std::pair<void (P::*)(), int> moves[] = {{&P::Fight, 60}, {&P::Travel, 2}, {&P::RunDungeon, 6},
		{&P::Sweep, 4}, {&P::CollectQuest, 5}, {&P::CollectTimeAway, 4}, {&P::CollectFeatureReward, 2}, {&P::Learn, 2},
		{&P::LevelUp, 8}, {&P::RankUp, 8}, {&P::SkillUp, 6}, {&P::UnlockSkill, 4}, {&P::ArrangeParty, 4}, {&P::Lock, 3},
		{&P::SellCritters, 5}, {&P::Expand, 1}, {&P::Breed, 8}, {&P::Equip, 8}, {&P::TakeOff, 6}, {&P::UpgradeRelic, 6},
		{&P::SellRelics, 8}, {&P::CollectDexReward, 4}, {&P::CollectBadge, 8}, {&P::Buy, 14}, {&P::Restock, 4},
		{&P::Windfall, 8}, {&P::Wait, 8}, {&P::Leave, 1}, {&P::Crash, 1}};
	std::vector<void (P::*)()> weighted;
	for (const auto& [move, weight] : moves) weighted.insert(weighted.end(), static_cast<std::size_t>(weight), move);
	(this->*AnyOf(weighted))();
}

void RandomPlayer::Request(
	bool isAllowed, const Effect& effect, const std::function<void()>& request, const char* kind) {
	if (!isAllowed && !OneIn(AttemptsPerForbiddenRequest)) return;
	SCOPED_TRACE(Format("request {0}: {1}, allowed: {2}", ++requestsMade, kind, isAllowed));
	log.lines.clear();
	if (isAllowed) {
		request();
		++accepted[kind];
		EXPECT_EQ(restartReason, "") << testing::PrintToString(log.lines);
		EXPECT_FALSE(HasLogged("exception: ") || HasLogged("error: ")) << testing::PrintToString(log.lines);
		CheckOwnership(effect);
	} else {
		ExpectRefusal(request);
	}
	EXPECT_EQ(Disagreements(), "");
}

void RandomPlayer::ExpectRefusal(const std::function<void()>& request) {
	const std::string before = Possessions();
	Get<DataPersistenceService>().ForceSave();
	try {
		request();
	} catch (const std::exception&) {
		// Some requests also tell their caller.
	}
	EXPECT_NE(restartReason, "");
	// A player who leaves just now must not save half a request.
	Reopen();
	EXPECT_EQ(Possessions(), before);
	++refused;
	BeginRun();
}

void RandomPlayer::CheckOwnership(const Effect& effect) {
	for (const std::string& id : effect.takes) {
		owned.Remove(id);
		gone.Add(id);
	}
	const OrderedSet<std::string> now = OwnedIds();
	for (const std::string& id : owned) EXPECT_TRUE(now.Contains(id)) << id << " is lost";
	for (const std::string& id : now) {
		if (owned.Contains(id)) continue;
		EXPECT_TRUE(effect.gives) << id << " has come from nowhere";
		EXPECT_FALSE(gone.Contains(id)) << id << " is back";
	}
	owned = now;
}

OrderedSet<std::string> RandomPlayer::OwnedIds() {
	OrderedSet<std::string> ids;
	const auto add = [&](const std::string& id) { EXPECT_TRUE(ids.Add(id)) << id << " exists twice"; };
	for (const auto& [id, relic] : Saved<InventoryStorage>().equipments) add(id);
	for (const auto& [id, critter] : Saved<RosterStorage>().characters) {
		add(id);
		for (const auto& [slot, relic] : critter->items()) {
			if (relic) add(relic->uniqueId());
		}
	}
	return ids;
}

// All of the save that a start of the game leaves alone.
std::string RandomPlayer::Possessions() {
	return ToJson(Get<BackendBroker>().GetWallet()) + ToJson(Saved<RosterStorage>()) +
		ToJson(Saved<InventoryStorage>().equipments) + ToJson(Saved<CritterDexStorage>()) +
		ToJson(Saved<BadgeDexStorage>()) + ToJson(Saved<PlayerStorage>()) + ToJson(Saved<DungeonStorage>()) +
		ToJson(Saved<TutorialStorage>()) + ToJson(Saved<FeaturesUnlockStorage>());
}

void RandomPlayer::BeginRun() {
	Get<GameplayService>().Initialize().Forget();
	Pass(0);
	owned = OwnedIds();
}

// With the game open or in the background, often up to the exact moment at which a timer ends.
void RandomPlayer::Wait() {
	const double seconds = AnyOf<double>({1, 60, 1440, 3600, 4 * 3600, 8 * 3600, Day});
	const bool isInBackground = OneIn(2);
	Request(true, {}, [&] {
		if (isInBackground) AppStateChangedEvent::Trigger(ApplicationState::Paused);
		Pass(seconds);
		if (isInBackground) AppStateChangedEvent::Trigger(ApplicationState::Focused);
	});
}

void RandomPlayer::Leave() {
	Request(true, {}, [&] {
		Reopen(AnyOf<double>({0, 600, 8 * 3600, 3 * Day, 400 * Day, -3600, -400 * Day}));
		CheckOwnership({});
		BeginRun();
	});
}

// The game is killed right after a reward was collected. The reward and the mark that it is collected go together.
void RandomPlayer::Crash() {
	const std::string before = Possessions();
	const OrderedSet<std::string> goneBefore = gone;
	Get<DataPersistenceService>().ForceSave();
	(this->*AnyOf<void (RandomPlayer::*)()>({&RandomPlayer::CollectDexReward, &RandomPlayer::CollectQuest, &RandomPlayer::CollectTimeAway}))();
	Restart();
	EXPECT_EQ(Possessions(), before);
	gone = goneBefore;
	BeginRun();
}

// Riches come and go, so that both affording and not affording things happen all through the test.
void RandomPlayer::Windfall() {
	using enum ItemType;
	Request(true, {.gives = true}, [&] {
		SetAmount(SoftCurrency, AnyOf<std::int64_t>({0, 400, 20'000, 1'000'000, 1'000'000}));
		SetAmount(HardCurrency, AnyOf<std::int64_t>({0, 30, 2000, 2000}));
		SetAmount(AnyOf<ItemType>({XpConsumable1, XpConsumable3, RankUpConsumable3, RankUpConsumable5}), Below(8));
		if (HasRoom())
			GiveCritter(
				AnyOf<std::string>({"rat", "pig", "bat", "polarbear"}), AnyOf<Gender>({Gender::Male, Gender::Female}));
	});
}

RandomPlayer::Critters RandomPlayer::PickCritters(
	int most, const std::function<bool(const NewCharacterHandler&)>& fits) {
	Critters left;
	for (const auto& [id, critter] : Get<IRosterReader>().roster()) {
		if (!fits || fits(*critter)) left.push_back(critter);
	}
	Critters picked;
	while (std::ssize(picked) < most && !left.empty()) {
		picked.push_back(AnyOf(left));
		std::erase(left, picked.back());
	}
	return picked;
}

bool RandomPlayer::AreSpare(const Critters& critters, const Critter& target) {
	return std::ranges::none_of(critters, [&](const Critter& critter) {
		return critter == target || critter->locked() || Get<IRosterReader>().CharacterIsInParty(critter->uniqueId());
	});
}

bool RandomPlayer::HasRoom() {
	const int expansions = Get<IRosterReader>().rosterExpansionsBinder().value();
	const int slots = Get<Economy>().InitialRosterSlots() + expansions * Get<Economy>().RosterSlotsPerExpansion();
	return Get<IRosterReader>().rosterSize() < slots;
}

bool RandomPlayer::Has(ItemType type, std::int64_t amount) { return Get<IBrokerReader>().Has(type, amount); }

RandomPlayer::Ids RandomPlayer::IdsOf(const Critters& critters) {
	Ids ids;
	for (const Critter& critter : critters) ids.push_back(critter->uniqueId());
	return ids;
}

RandomPlayer::Effect RandomPlayer::Taking(const Critters& critters) {
	Effect effect{.takes = IdsOf(critters)};
	for (const Critter& critter : critters) {
		for (const auto& [slot, relic] : critter->instance()->characterEquipment()) {
			if (relic) effect.takes.push_back(relic->uniqueId());
		}
	}
	return effect;
}

void RandomPlayer::Show(const std::shared_ptr<RewardPack>& pack) {
	if (!pack) return;
	const auto capped = pack->WithoutExceedingEquipment(Get<Economy>(),
		[&](EquipmentSet::SetEffect set) { return Get<IEquipmentsReader>().GetCountBinder(set).value(); });
	Get<IRewarderService>().ApplyRewardPack(capped.get(), RewardSource::Cheats);
}
