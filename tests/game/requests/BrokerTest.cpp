#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/data/EconomyRepository.h"
#include "game/requests/BaseBroker.h"
#include "game/roster/IRoster.h"
#include "game/rules/AppDateTime.h"
#include "game/wallet/IWallet.h"
#include "kit/GameLog.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

class TestWallet : public IWallet {
public:
	std::int64_t GetCurrencyAmount(ItemType type) const override { return amounts.ValueOr(type, 0); }
	void ConsumeCurrency(ItemType type, std::int64_t amount) override { amounts[type] -= amount; }
	void AddCurrency(ItemType type, std::int64_t amount) override { amounts[type] += amount; }
	DateTime GetLastClaimedTime(ItemType type) const override { return claims.ValueOr(type, DateTime::MinValue); }
	void SetLastClaimedTime(ItemType type, DateTime time) override { claims[type] = time; }

	OrderedMap<ItemType, std::int64_t> amounts;
	OrderedMap<ItemType, DateTime> claims;
};

class TestRoster : public IRoster {
public:
	std::shared_ptr<ICharacterInstance> GetCharacter(const std::string& id) const override {
		return critters.ValueOr(id, nullptr);
	}
	std::shared_ptr<ICharacterInstance> RemoveCharacter(const std::string& id) override {
		auto removed = critters.ValueOr(id, nullptr);
		critters.Remove(id);
		return removed;
	}
	bool IsCharacterInParty(const std::string& id) const override { return id == partyMember; }
	bool TryAddCharacter(std::shared_ptr<CharacterInstance> critter) override {
		return critters.TryAdd(critter->uniqueId(), critter);
	}
	void SetStartingCharacterId(const std::string& id) override { startingId = id; }

	OrderedMap<std::string, std::shared_ptr<CharacterInstance>> critters;
	std::string partyMember;
	std::string startingId;
};

class TestAnalytics : public IVariationAnalytics {
public:
	void SendPositiveCurrencyVariation(ItemType, std::int64_t amount, RewardSource source, const Parameters*) override {
		events.push_back("+" + std::to_string(amount) + " " + NameOf(source));
	}
	void SendNegativeCurrencyVariation(
		ItemType, std::int64_t amount, ConsumeSource source, const Parameters*) override {
		events.push_back("-" + std::to_string(amount) + " " + NameOf(source));
	}
	void SendPositiveRosterVariation(const ICharacterInstance&, bool, RewardSource source) override {
		events.push_back("+critter " + NameOf(source));
	}
	void SendNegativeRosterVariation(const ICharacterInstance&, ConsumeSource source) override {
		events.push_back("-critter " + NameOf(source));
	}
	void SendLevelUpEvent(const CharacterInstance&, std::int64_t, std::uint8_t, std::uint8_t, RewardSource) override {}

	std::vector<std::string> events;
};

class TestBroker : public BaseBroker {
public:
	TestBroker(const Economy& economy, IVariationAnalytics* analytics) : BaseBroker("client", economy, analytics) {}
};

} // namespace

class BrokerTest : public testing::Test {
protected:
	void SetUp() override {
		AppDateTime::SetSource([this] { return now; });
		repository.freeCurrencyLimits = {{ItemType::TamingCharm, 5}};
		repository.currencyCooldownInSeconds = {{ItemType::TamingCharm, 60}};
		broker->SetWallet(wallet);
		broker->SetRoster(roster);
	}
	void TearDown() override { AppDateTime::SetSource(nullptr); }

	static std::shared_ptr<CharacterInstance> Critter(std::string_view id, bool isLocked = false) {
		const std::string json = Format(
			R"({{"UniqueId": "{0}", "InformationId": "owl", "IsLocked": {1}}})", id, isLocked ? "true" : "false");
		return FromJson<std::shared_ptr<CharacterInstance>>(json);
	}

	DateTime now{2025, 5, 1};
	EconomyRepository repository;
	Economy economy{repository};
	TestAnalytics analytics;
	std::shared_ptr<TestWallet> wallet = std::make_shared<TestWallet>();
	std::shared_ptr<TestRoster> roster = std::make_shared<TestRoster>();
	std::shared_ptr<TestBroker> broker = Make<TestBroker>(economy, &analytics);
	GameLog log;
};

TEST_F(BrokerTest, FreeUnitsComeAfterMoreThanAPeriod) {
	struct Case {
		std::int64_t held;
		double secondsAgo;
		std::int64_t heldAfter;
		double claimedSecondsAgo;
	};
	const Case cases[] = {{1, 60, 1, 60}, {1, 60.5, 2, 0.5}, {1, 120, 2, 60}, {3, 150, 5, 0}, {1, 150, 3, 30},
		{5, 600, 5, 600}, {7, 600, 7, 600}};
	for (const Case& each : cases) {
		wallet->amounts[ItemType::TamingCharm] = each.held;
		wallet->claims[ItemType::TamingCharm] = now.AddSeconds(-each.secondsAgo);
		EXPECT_EQ(broker->Get(ItemType::TamingCharm), each.heldAfter) << each.secondsAgo;
		EXPECT_EQ(broker->GetLastClaimTime(ItemType::TamingCharm), now.AddSeconds(-each.claimedSecondsAgo));
	}
	EXPECT_EQ(analytics.events[2], "+2 FreeTimedCurrencyClaim");

	*wallet = TestWallet();
	EXPECT_EQ(broker->GetWallet().At(ItemType::TamingCharm), 5);
}

TEST_F(BrokerTest, ThePeriodBeginsBelowTheLimit) {
	const DateTime before = now.AddSeconds(-600);
	wallet->amounts[ItemType::TamingCharm] = 6;
	wallet->claims[ItemType::TamingCharm] = before;
	EXPECT_TRUE(broker->TryConsume(ItemType::TamingCharm, 1, ConsumeSource::CharacterCapture));
	EXPECT_EQ(wallet->claims.At(ItemType::TamingCharm), before);
	EXPECT_TRUE(broker->TryConsume(ItemType::TamingCharm, 1, ConsumeSource::CharacterCapture));
	EXPECT_EQ(wallet->claims.At(ItemType::TamingCharm), now);
	EXPECT_EQ(broker->Get(ItemType::TamingCharm), 4);
}

TEST_F(BrokerTest, EachChangeOfTheWalletWritesOneLine) {
	constexpr ItemType coins = ItemType::SoftCurrency;
	std::int64_t left = 0;
	broker->Add(coins, 0, RewardSource::Afk);
	broker->Add(coins, 10, RewardSource::Afk);
	EXPECT_TRUE(broker->TryConsume(coins, 0, ConsumeSource::DungeonEntry));
	EXPECT_FALSE(broker->TryConsume(coins, -1, ConsumeSource::DungeonEntry));
	EXPECT_FALSE(broker->TryConsume(coins, 11, ConsumeSource::DungeonEntry, left));
	EXPECT_EQ(left, 10);
	EXPECT_TRUE(broker->TryConsume(coins, 10, ConsumeSource::DungeonEntry, left));
	EXPECT_EQ(left, 0);
	EXPECT_EQ(log.lines,
		(std::vector<std::string>{"warning: [client][Afk] Failed to add 0 of SoftCurrency. Amount must be positive.",
			"breadcrumb: [client][Afk] Added 10 of SoftCurrency. New amount: 10",
			"error: [client][DungeonEntry] Failed to consume -1 of SoftCurrency. Amount must be positive.",
			"warning: [client][DungeonEntry] Failed to consume 11 of SoftCurrency. Not enough items in inventory. "
			"Current: 10",
			"breadcrumb: [client][DungeonEntry] Consumed 10 of SoftCurrency. Remaining: 0"}));
	EXPECT_EQ(analytics.events, (std::vector<std::string>{"+10 Afk", "-10 DungeonEntry"}));
}

TEST_F(BrokerTest, SetAddsOrTakesTheDifference) {
	for (const std::int64_t amount : {7, 7, 4, -1}) {
		broker->Set(ItemType::Xp, amount, RewardSource::Cheats, ConsumeSource::Cheats);
	}
	EXPECT_EQ(analytics.events, (std::vector<std::string>{"+7 Cheats", "-3 Cheats"}));
	EXPECT_EQ(log.lines.back(), "error: [client][Cheats] Failed to set -1 of Xp. Amount must be non-negative.");
}

TEST_F(BrokerTest, PartyMembersAndLockedCrittersStay) {
	for (const char* id : {"a", "c", "party"}) {
		roster->TryAddCharacter(Critter(id));
	}
	roster->TryAddCharacter(Critter("b", true));
	roster->partyMember = "party";

	std::vector<std::shared_ptr<ICharacterInstance>> removed;
	EXPECT_FALSE(broker->TryRemoveManyCharacters({"a", "b", "c"}, ConsumeSource::CharacterSell, removed));
	EXPECT_EQ(removed.size(), 1u);
	EXPECT_TRUE(roster->critters.Contains("c"));

	std::shared_ptr<ICharacterInstance> critter;
	EXPECT_TRUE(broker->TryRemoveCharacter("b", ConsumeSource::CharacterSell, critter, true));
	EXPECT_FALSE(broker->TryRemoveCharacter("party", ConsumeSource::CharacterSell, critter, true));
	EXPECT_TRUE(critter);
	EXPECT_FALSE(broker->TryRemoveCharacter("nobody", ConsumeSource::CharacterSell, critter));
	EXPECT_FALSE(critter);
	EXPECT_EQ(log.lines,
		(std::vector<std::string>{"breadcrumb: [client][CharacterSell] Removed character a (a, Level: 0, Info: owl)",
			"error: [client][CharacterSell] Failed to remove character b. Character is locked.",
			"breadcrumb: [client][CharacterSell] Removed character b (b, Level: 0, Info: owl)",
			"error: [client][CharacterSell] Failed to remove character party. Character is in the party.",
			"error: [client][CharacterSell] Failed to remove character nobody. Not found in roster"}));
}

TEST_F(BrokerTest, TheFirstCritterIsRemembered) {
	EXPECT_TRUE(broker->TryAddCharacter(Critter("a"), true, RewardSource::NewGame));
	EXPECT_EQ(roster->startingId, "owl");
	EXPECT_FALSE(broker->TryAddCharacter(Critter("a"), true, RewardSource::Store));
	EXPECT_EQ(log.lines.back(),
		"error: [client][Store] Failed to add character: a (owl). It may already exist in the roster.");
	EXPECT_EQ(analytics.events, std::vector<std::string>{"+critter NewGame"});
}
