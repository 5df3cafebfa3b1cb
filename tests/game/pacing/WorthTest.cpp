#include "game/pacing/QuickBattleField.h"

#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/skills/CharacterSkillRepository.h"

#include <gtest/gtest.h>

// What species, skills and sets are worth against the twelve great bosses, in the middle of the game. A party's worth
// is the share of a boss's health that it takes before it falls, so 1.1 is a tenth more than the party it is compared
// to.

namespace {

using SetEffect = EquipmentSet::SetEffect;
constexpr std::uint8_t Rank = 4;
constexpr int Level = 30;
constexpr int BossLevel = 135;
constexpr int Rounds = 3;

struct Recruit {
	std::string species;
	// The species' own draw while this is empty.
	std::vector<std::string> skills = {};
	SetEffect set = {};
};
using Lineup = std::vector<Recruit>;

// One of each role with plain skills, the tank in front.
const Lineup Companions{{"hippo", {"tackle", "stand_behind_me"}}, {"cat", {"tackle", "one_two_snack"}},
	{"owl", {"seed_spit", "boomerang_gust"}}, {"otter", {"seed_spit", "swift_recovery", "healing_brew"}}};

class WorthLong : public testing::Test, public QuickBattleField {
protected:
	WorthLong() : QuickBattleField(1) {}

	double WorthOf(const Lineup& lineup) {
		double sum = 0;
		for (int fight = 0; fight < Rounds * (AreaIndex::LastArea + 1); ++fight) {
			const LevelData& last = Get<AreasManager>().GetAreaData({0, fight / Rounds, 0}).levels.back();
			sum += std::log(ShareTaken(lineup, last.bossWave.enemyCountDatas.at(0).enemyAreaData.critterId));
		}
		return std::exp(sum / (Rounds * (AreaIndex::LastArea + 1)));
	}

	double WorthWith(const Recruit& fifth) {
		Lineup lineup = Companions;
		lineup.insert(lineup.begin() + 1, fifth);
		return WorthOf(lineup);
	}

	void ExpectBetween(const std::string& name, double worth, double least, double most) {
		std::printf("%-44s %.2f\n", name.c_str(), worth);
		EXPECT_GT(worth, least) << name << " is of no use";
		EXPECT_LT(worth, most) << name << " is overwhelming";
	}

private:
	// The boss is healed after every frame, so that each fight is fought to the party's end.
	double ShareTaken(const Lineup& lineup, const std::string& bossId) {
		Team party;
		for (const Recruit& member : lineup) party.push_back(Make(member));
		const Critter boss = MakeEnemy(bossId, BossLevel, true);
		KeepLoaded({boss});
		Fight(party, {boss});
		GameplaySimulator::SetSpeed(2);
		const float health = boss->maxHp().value();
		double taken = 0;
		while (scene->gameState() == GameState::Battle) {
			Step();
			taken += health - boss->currentHp().value();
			boss->ResetTemporaryStat(CharacterStat::HP);
			boss->UpdateMaxHp();
			boss->currentHp().Set(health);
		}
		ClearField();
		return taken / health;
	}

	Critter Make(const Recruit& member) {
		std::vector<std::string> skills = member.skills;
		if (skills.empty()) {
			const auto drawn = Get<CharacterFactory>().InstantiateCharacter(member.species, RewardSource::Undefined);
			for (const auto& skill : drawn->skills()) skills.push_back(skill->skillId());
		}
		const Critter critter = MakeCritter(member.species, skills, Level, member.set);
		auto& record = dynamic_cast<CharacterInstance&>(*critter->instance());
		record.SetRank(Rank);
		// Of relics, only their set is to count.
		for (const auto& [slot, relic] : record.items()) {
			if (!relic) continue;
			relic->SetMainEffect(CharacterItemEffect::FlatDefense);
			for (auto& effect : relic->effects()) effect.SetUnlocked(false);
		}
		critter->TriggerCharacterInstanceChanged();
		critter->currentHp().Set(critter->maxHp().value());
		return critter;
	}
};

} // namespace

TEST_F(WorthLong, EverySpeciesEarnsTheFifthPlace) {
	const double without = WorthOf(Companions);
	for (const auto& species : Get<CharacterRepository>().characterInformationList) {
		if (species->ancestorsIds.size() == 1) ExpectBetween(species->id, WorthWith({species->id}) / without, 1.2, 2.2);
	}
}

TEST_F(WorthLong, EverySkillIsFeltAndNoneDecidesAlone) {
	const double without = WorthWith({"monkey", {"seed_spit"}});
	for (const auto& skill : Get<CharacterSkillRepository>().skillInformationList) {
		if (skill->canBeLearned && !skill->isPassive() && skill->cooldownPerRank[0] > 2)
			ExpectBetween(skill->id, WorthWith({"monkey", {"seed_spit", skill->id}}) / without, 0.97, 1.5);
	}
}

TEST_F(WorthLong, NoSetIsOverwhelming) {
	const double without = WorthOf(Companions);
	for (const SetEffect set : ValuesOf<SetEffect>()) {
		if (set == SetEffect::Undefined) continue;
		Lineup lineup = Companions;
		for (Recruit& member : lineup) member.set = set;
		ExpectBetween(NameOf(set), WorthOf(lineup) / without, 0.95, 1.7);
	}
}
