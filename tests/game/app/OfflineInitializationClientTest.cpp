/*
 * Checks how the offline client repairs a saved roster when the game starts. Each test damages the
 * save, runs a new client over it and reads the same save again. The client also initializes the
 * other clients it is given, one of which can be made to fail. The repairs need a chosen starter,
 * which the fixture sets.
 */
#include "game/app/OfflineInitializationClient.h"

#include "game/requests/BackendFixture.h"
#include "game/save/storages/PlayerStorage.h"

namespace {

class BrokenClient : public Owned, public IClient {
public:
	// The co_return makes this a coroutine, so the exception goes to the task's promise, not
	// straight to the caller.
	Task<> Initialize(CancellationToken) override {
		if (isBroken) throw Exception("no disk");
		co_return;
	}
	bool isBroken = false;
};

class OfflineInitializationClientTest : public BackendFixture {
protected:
	OfflineInitializationClientTest() { Saved<PlayerStorage>().chosenStartingCharacter = 0; }

	InitializationResponse Initialize() {
		const auto client = Make<OfflineInitializationClient>(
			*service, world.factory(), std::vector<std::shared_ptr<IClient>>{other}, *broker, world.characters);
		return client->InitializeAsync({}).result();
	}
	// The party's slots, each as the place of its critter in the list.
	std::string PartyAfter(const std::vector<std::string>& critters, const RosterStorage::Party& party) {
		Saved<RosterStorage>().partyMembers = party;
		EXPECT_TRUE(Initialize().success());
		std::string slots;
		for (const auto& id : Saved<RosterStorage>().partyMembers) {
			const auto found = std::ranges::find(critters, id.value_or(""));
			// An empty slot gives "-" and a critter outside the list "?", so "10---" means the
			// second critter, then the first, then three empty slots.
			slots += !id ? "-" : found == critters.end() ? "?" : std::to_string(found - critters.begin());
		}
		return slots;
	}

	std::shared_ptr<BrokenClient> other = Make<BrokenClient>();
};

} // namespace

TEST_F(OfflineInitializationClientTest, ThePartyStandsAtTheFrontAndIsNeverEmpty) {
	const std::vector<std::string> critters{AddCritter("rat"), AddCritter("chicken")};
	const std::string x = critters[0];
	const std::string y = critters[1];
	// The unknown id is dropped and the slots close up.
	EXPECT_EQ(PartyAfter(critters, {{x, std::nullopt, "lost"}}), "0----");
	EXPECT_EQ(PartyAfter(critters, {{std::nullopt, y, x}}), "10---");
	// An empty party gets the first critter, and with no critters left a new one is made.
	EXPECT_EQ(PartyAfter(critters, {}), "0----");
	Saved<RosterStorage>().characters.Clear();
	EXPECT_EQ(PartyAfter(critters, {}), "?----");
	EXPECT_EQ(Saved<RosterStorage>().characters.begin()->value->source(), RewardSource::EmptyPartyBugFix);
}

TEST_F(OfflineInitializationClientTest, UnknownCrittersWaitUntilTheirSpeciesIsBack) {
	const std::string id = AddCritter("rat");
	Saved<RosterStorage>().characters.At(id)->SetInformationId("unicorn");
	EXPECT_TRUE(Initialize().success());
	// The critter is set aside instead of deleted, and a later start brings it back under the same
	// id.
	EXPECT_TRUE(Saved<RosterStorage>().unknownCharacters.Contains(id));
	Saved<RosterStorage>().unknownCharacters.At(id)->SetInformationId("rat");
	EXPECT_TRUE(Initialize().success());
	EXPECT_TRUE(Saved<RosterStorage>().characters.Contains(id));
	EXPECT_TRUE(Saved<RosterStorage>().unknownCharacters.empty());
}

TEST_F(OfflineInitializationClientTest, CrittersGoByTheIdThatTheyStandUnder) {
	const std::string id = AddCritter("rat");
	RosterStorage::Critters& critters = Saved<RosterStorage>().characters;
	// The key in the list wins over the id inside the critter, and an entry without a critter is
	// removed.
	critters.At(id)->SetUniqueId("other");
	critters.Set("nobody", nullptr);
	EXPECT_TRUE(Initialize().success());
	EXPECT_EQ(critters.size(), 1u);
	EXPECT_EQ(critters.At(id)->uniqueId(), id);
}

TEST_F(OfflineInitializationClientTest, ASaveWithoutStarterStaysAsItIs) {
	Saved<PlayerStorage>().chosenStartingCharacter = -1;
	const InitializationResponse answer = Initialize();
	EXPECT_TRUE(Saved<RosterStorage>().characters.empty());
	// Without a starter the answer carries a roster other than the saved one.
	EXPECT_NE(answer.rosterStorage, service->Load<RosterStorage>());
}

TEST_F(OfflineInitializationClientTest, AFailureIsLoggedWithItsCause) {
	other->isBroken = true;
	// The exception ends inside the client and turns into a code and one line in the log.
	EXPECT_EQ(Initialize().code, 500);
	EXPECT_EQ(log.lines, std::vector<std::string>{"exception: Init client exception"});
}
