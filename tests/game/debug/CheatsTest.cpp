#include "game/badges/BadgeRepository.h"
#include "game/badges/IBadgeService.h"
#include "game/campaign/AreaRepository.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/campaign/DifficultyRepository.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/debug/BadgesCheatsContainer.h"
#include "game/debug/CrittersCheatsContainer.h"
#include "game/debug/GameplayCheatsContainer.h"
#include "game/dex/CritterDexEntry.h"
#include "game/dex/DexCache.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentsCache.h"
#include "game/player/PlayerCache.h"
#include "game/requests/BackendFixture.h"
#include "game/requests/ClientBroker.h"
#include "game/roster/RosterCache.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/wallet/WalletCache.h"
#include "kit/RecordingLog.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

namespace {

struct NoVariations : IVariationAnalytics {
	void SendPositiveCurrencyVariation(ItemType, std::int64_t, RewardSource, const Parameters*) override {}
	void SendNegativeCurrencyVariation(ItemType, std::int64_t, ConsumeSource, const Parameters*) override {}
	void SendPositiveRosterVariation(const ICharacterInstance&, bool, RewardSource) override {}
	void SendNegativeRosterVariation(const ICharacterInstance&, ConsumeSource) override {}
	void SendLevelUpEvent(const CharacterInstance&, std::int64_t, std::uint8_t, std::uint8_t, RewardSource) override {}
};

// The save and the caches around one container, used as a developer does in the panel.
class CheatsTest : public BackendFixture {
protected:
	CheatsTest() {
		clientBroker->Start();
		equipments->SetCache({});
	}
	~CheatsTest() override {
		roster->Dispose();
		engine.Step(0);
	}

	template<class T, class... Arguments>
	void Open(Arguments&... arguments) {
		container = Make<T>(*services, arguments...);
		container->StartAsync({}).Forget();
		engine.Step(0);
	}
	void OpenCritters() {
		roster->SetCache(world.factory(), *Saved<RosterStorage>().Clone());
		Open<CrittersCheatsContainer>(economy, world.factory(), equipmentFactory, world.characters, world.skills);
	}
	DebugOption Option(const std::string& name) {
		for (const DebugOption& option : container->GetOptions()) {
			if (option.name == name) return option;
		}
		throw ArgumentException("There is no option " + name);
	}
	void Set(const char* option, const char* value) { EXPECT_TRUE(Option(option).write(value)) << option; }
	void Run(const char* action) { Option(action).run(); }

	RecordingLog console;
	std::shared_ptr<RosterCache> roster = Make<RosterCache>();
	std::shared_ptr<WalletCache> wallet = Make<WalletCache>();
	std::shared_ptr<PlayerCache> player = Make<PlayerCache>();
	std::shared_ptr<EquipmentsCache> equipments = Make<EquipmentsCache>(world.critterServices().equipmentInfoManager);
	BadgeRepository noBadges;
	std::shared_ptr<DexCache> dex = Make<DexCache>(noBadges);
	NoVariations variations;
	std::shared_ptr<ClientBroker> clientBroker = Make<ClientBroker>(economy, variations, wallet, roster);
	std::shared_ptr<CheatServices> services = Make<CheatServices>(
		*service, *broker, *clientBroker, *equipments, *roster, *wallet, *player, *dex);
	AreaRepository areas;
	DifficultyRepository difficulties;
	AreasManager areasManager{areas};
	DifficultyManager difficultyManager{difficulties};
	EquipmentFactory equipmentFactory{areasManager, world.critterServices().equipmentInfoManager, difficultyManager};
	std::shared_ptr<BaseCheatsContainer> container;
};

} // namespace

TEST_F(CheatsTest, LevelsStopAtTheRanksLast) {
	const std::string first = AddCritter("rat");
	const std::string second = AddCritter("rat");
	Saved<RosterStorage>().partyMembers[0] = first;
	OpenCritters();
	const auto levels = [&](const std::string& id) {
		return Format(
			"{0} {1}", Saved<RosterStorage>().characters.At(id)->level(), roster->GetCharacterHandler(id)->level());
	};

	Set("CritterPartyIndex", "1");
	Run("SetTargetCreatureToLevel");
	EXPECT_EQ(levels(second), "9 9");
	Set("Level", "4");
	Run("SetAllCreatureToLevel");
	EXPECT_EQ(levels(first), "4 4");
	EXPECT_EQ(levels(second), "4 4");

	for (int i = 0; i < 6; ++i) Run("IncreaseSkillsLevelsByOne");
	EXPECT_EQ(roster->GetMemberInstance(first)->skills().at(0)->skillRank(), 4);

	Set("SkillId", "howl");
	Set("SkillIndex", "2");
	Run("SetSkill");
	EXPECT_EQ(Saved<RosterStorage>().characters.At(first)->skills().at(2)->skillId(), "howl");
	EXPECT_EQ(roster->GetCharacterHandler(first)->skills().at(2)->skillId(), "howl");
	Set("SkillIndex", "9");
	EXPECT_THROW(Run("SetSkill"), std::exception);
}

TEST_F(CheatsTest, NewCrittersComeIntoSaveScreensAndDex) {
	OpenCritters();
	Set("Amount", "3");
	Run("AddCritterToRosterFromRarity");
	EXPECT_EQ(Saved<RosterStorage>().characters.size(), 3u);
	EXPECT_EQ(roster->rosterSize(), 3);
	for (const auto& [id, critter] : Saved<RosterStorage>().characters) {
		EXPECT_NE(critter, roster->GetMemberInstance(id)) << "the layers share a record";
		EXPECT_TRUE(Saved<CritterDexStorage>().GetEntry(critter->informationId())->babyCaptured);
	}
	Set("Rarity", "Mythic");
	EXPECT_THROW(Run("AddCritterToRosterFromRarity"), InvalidOperationException);
	Set("Rarity", "Undefined");
	Set("CritterId", "rat");
	Run("AddCritterToRosterFromId");
	EXPECT_EQ(roster->rosterSize(), 3);
	Run("GenAllCritters");
	EXPECT_EQ(roster->rosterSize(), 3 + 2 * 3);
	EXPECT_TRUE(Saved<CritterDexStorage>().GetEntry("chicken")->adultCaptured);
}

TEST_F(CheatsTest, TheDreamTeamIsReadyForBattle) {
	for (const auto role : {CharacterRole::Tank, CharacterRole::Fighter, CharacterRole::Mage, CharacterRole::Support}) {
		auto species = std::make_shared<CharacterInformation>(world.characters.Item("rat"));
		species->id = "hero" + NameOf(role);
		species->rarity = Rarity::Legendary;
		species->role = role;
		world.characters.characters.Set(species->id, species);
	}
	OpenCritters();
	Run("DreamTeam");

	const auto& saved = Saved<RosterStorage>();
	EXPECT_EQ(saved.lockedPartySlots, 0);
	ASSERT_EQ(saved.characters.size(), 5u);
	std::string team;
	for (const auto& id : saved.partyMembers) {
		const auto& member = *saved.characters.At(*id);
		team += member.informationId().substr(4, 1);
		EXPECT_EQ(member.level(), economy.MaxLevelPerRank(member.rank()));
		EXPECT_EQ(member.items().At(EquipmentType::Boot)->level(), 15);
		EXPECT_EQ(member.skills().at(3)->skillRank(), 4);
	}
	EXPECT_EQ(team, "TFFMS");
}

TEST_F(CheatsTest, AJumpToAStageRestartsTheGame) {
	const auto scope = Make<Scope>();
	Lazy<GameplayService> gameplay(*scope);
	Open<GameplayCheatsContainer>(gameplay);

	int restarts = 0;
	const Token token = GameRestartEvent::Bind([&restarts] { ++restarts; });
	Set("Area", "3");
	Set("Level", "2");
	Run("SetMaxStage");
	EXPECT_EQ(Saved<PlayerStorage>().highestAchievedStage, AreaIndex(0, 3, 2));
	EXPECT_EQ(player->highestAchievedStage(), AreaIndex(0, 3, 2));
	EXPECT_EQ(restarts, 1);

	Set("Level", "7");
	Run("SetMaxStage");
	EXPECT_EQ(Saved<PlayerStorage>().highestAchievedStage, AreaIndex(0, 3, 2)) << "there are only seven levels";
}

TEST_F(CheatsTest, BadgesAreChosenById) {
	struct : IBadgeService {
		std::vector<std::string> scores;
		void AddBadgeScore(const std::string& id, std::int32_t score) override {
			scores.push_back(Format("{0}+{1}", id, score));
		}
		void SetBadgeScore(const std::string& id, std::int32_t score) override {
			scores.push_back(Format("{0}={1}", id, score));
		}
		bool CanUnlockBadge(const std::string&) const override { return true; }
		bool CanCollectBadge(const std::string&) const override { return false; }
		bool CanCollectBadgeTier(const std::string&, std::int32_t) const override { return false; }
	} badges;
	auto repository = FromJson<BadgeRepository>(R"({"BadgeInformationList": [
		{"Id": "meadow", "Tiers": [{"ScoreRequired": 1}, {"ScoreRequired": 7}]}, {"Id": "empty"}]})");
	repository.Prepare();
	Open<BadgesCheatsContainer>(badges, repository);
	for (const char* id : {"", "farmlands_badge", "empty", "meadow"}) {
		Set("BadgeId", id);
		Run("UnlockAllTiers");
	}
	Set("ScoreToAdd", "2");
	Run("AddBadgeScore");
	EXPECT_EQ(badges.scores, (std::vector<std::string>{"meadow=7", "meadow+2"}));
	for (const char* line : {"warning: Badge ID is empty", "error: Badge not found in repository: farmlands_badge",
			 "warning: Badge empty has no tiers"}) {
		EXPECT_EQ(std::ranges::count(log.lines, line), 1) << line;
	}
	EXPECT_TRUE(Saved<BadgeDexStorage>().entries.empty()) << "looking at a badge changed the save";
}
