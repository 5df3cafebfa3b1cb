#include "game/roster/RosterCache.h"

#include "game/preferences/LocalPersistencePlayer.h"
#include "game/save/storages/RosterStorage.h"
#include "kit/CritterWorld.h"
#include "kit/TestFolder.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/Engine.h"

#include <gtest/gtest.h>

namespace {

class RosterCacheTest : public testing::Test {
protected:
	RosterCacheTest() {
		LocalPersistencePlayer::SetPartyLeaderSprite("");
		for (const char* id : {"a", "b", "c", "d"}) {
			const auto critter = world.Saved("rat", static_cast<std::uint8_t>(*id - 'a'));
			critter->SetUniqueId(id);
			storage.characters.Set(id, critter);
		}
		storage.lockedPartySlots = 2;
		binding = cache->partyChangedBinder().Bind([this] { ++partyChanges; });
	}
	~RosterCacheTest() override { cache->Dispose(); }

	void Load(const RosterStorage::Party& party) {
		storage.partyMembers = party;
		cache->SetCache(world.factory(), storage);
		partyChanges = 0;
	}
	std::string Party() const {
		std::string text;
		for (const auto& id : cache->partyMembers()) text += id.empty() ? "-" : id;
		return text;
	}

	TestFolder folder;
	Engine engine;
	CritterWorld world;
	RosterStorage storage;
	std::shared_ptr<RosterCache> cache = Make<RosterCache>();
	Token binding;
	int partyChanges = 0;
};

} // namespace

TEST_F(RosterCacheTest, ANewPartyClosesGapsAndRestsTheOthers) {
	Load({"a", "b"});
	cache->SetParty({"c", "", "b"});
	EXPECT_EQ(Party(), "cb---");
	EXPECT_EQ(partyChanges, 1);
	ASSERT_EQ(cache->healingCharacters().size(), 1u);
	EXPECT_EQ((*cache->healingCharacters().begin())->uniqueId(), "a");
	cache->SetParty({"c", "b"});
	EXPECT_EQ(partyChanges, 1);
	EXPECT_THROW(cache->SetParty({"a", "b", "c", "d", "a", "b"}), ArgumentException);
	EXPECT_EQ(Party(), "cb---");
}

TEST_F(RosterCacheTest, TheLeaderOfALoadedPartyIsRemembered) {
	Load({});
	EXPECT_EQ(LocalPersistencePlayer::partyLeaderSprite(), "");
	Load({"a"});
	EXPECT_EQ(LocalPersistencePlayer::partyLeaderSprite(), "rat.baby");
}

// One such item in a save would otherwise keep the game from starting.
TEST_F(RosterCacheTest, ACritterLivesOnWithAnItemThatTheDataLacks) {
	const auto item = std::make_shared<CharacterEquipmentInstance>(
		EquipmentSet::SetEffect::AttackPercentage, 0, Rarity::Common, EquipmentType::Weapon, RewardSource::Undefined);
	item->SetMainEffect(CharacterItemEffect::FlatAttack);
	storage.characters.At("a")->items().Set(EquipmentType::Weapon, item);
	Load({"a"});
	EXPECT_EQ(cache->rosterSize(), 4);
	EXPECT_GT(cache->GetPartyMember(0)->GetCharacterOriginalStat(CharacterStat::Attack), 0);
}

TEST_F(RosterCacheTest, TheStrongestFillFreeSlots) {
	Load({"a"});
	const auto best = cache->GetBestParty();
	EXPECT_EQ(best, (IRosterReader::PartyIds{"a", "d", "c"}));
	EXPECT_EQ(Party(), "a----");
}

TEST_F(RosterCacheTest, WithoutAPartyTheFirstCritterStepsIn) {
	EXPECT_FALSE(cache->GetParty()[0]);
	Load({});
	EXPECT_EQ(cache->GetParty()[0]->uniqueId(), "a");
	EXPECT_EQ(partyChanges, 0);
}

TEST_F(RosterCacheTest, CrittersComeOnceAndGo) {
	Load({"a"});
	std::string added;
	const Token token = cache->characterAddedBinder().Bind([&added](const std::string& id) { added += id; });
	EXPECT_FALSE(cache->TryAddCharacter(storage.characters.At("b")));
	const auto live = cache->GetCharacterHandler("b");
	EXPECT_EQ(cache->RemoveCharacter("b"), storage.characters.At("b"));
	EXPECT_EQ(cache->RemoveCharacter("b"), nullptr);
	EXPECT_TRUE(cache->TryAddCharacter(storage.characters.At("b")));
	EXPECT_EQ(added, "b");
	EXPECT_NE(cache->GetCharacterHandler("b"), live);
}
