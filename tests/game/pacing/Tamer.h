#pragma once

#include "game/campaign/AreaIndex.h"
#include "kit/BattleField.h"

class IGameFlowController;

// A sensible player who pays no money and watches no advertisements. The party fights the real battles; between them
// the tamer collects, breeds, trains and dresses it through the real services. It reads no tutorials and takes no time
// to think, so it is somewhat quicker than a person.
class Tamer : public BattleField {
public:
	// A boss has fallen.
	struct Milestone {
		AreaIndex stage;
		int day;
		// Of play, since the first start.
		double minutes;
		int lostBossFights;
		int lostWaves;
		double partyPower;
		// Rank and level of each member, as the player reads them.
		std::string party;
	};

	explicit Tamer(std::uint64_t seed);
	~Tamer() override;

	// Three visits a day, until that boss has fallen or that day is over.
	void PlayUntilBeaten(AreaIndex lastStage, int lastDay);

	std::function<void(const Milestone&)> onMilestone;
	std::vector<Milestone> milestones;
	std::optional<double> minutesToFirstEgg;

private:
	// Tamer.cpp
	void Visit(double minutes);
	void StayAway(double hours);
	void RunDungeons();
	bool WinDungeonRun(const std::string& id, int level);
	void PlayCampaign(double untilSeconds);
	void FightOneBattle();
	void AnswerWildCritter();
	void ChooseNextFight();
	void NoteMilestone();
	double PartyPower();
	void BeginFlow(std::shared_ptr<IGameFlowController> next);
	void EndFlow();
	void Await(const Task<>& task);
	[[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, double limitSeconds);
	bool isFinished() const;

	// TamerCare.cpp
	void CareForParty();
	void CollectRewards();
	void CollectTimeAway();
	void MakeRoom();
	void Breed();
	void ArrangeParty();
	void UnlockSkills();
	void Train();
	bool TryEvolve(const Critter& critter, const Team& reserved);
	bool TryReachMaxLevel(const Critter& critter);
	void Feed(const Critter& critter, ItemType treat);
	void Dress();
	void UpgradeRelics();
	void Apply(const std::shared_ptr<RewardPack>& pack);
	Team Members();
	// The others, strongest first.
	Team Bench();
	std::vector<std::string> MemberIds();
	bool HasRoom();
	bool HasCoins(std::int64_t amount) { return Amount(ItemType::SoftCurrency) >= amount; }
	AreaIndex highestStage();

	std::shared_ptr<IGameFlowController> flow;
	AreaIndex goal;
	// The first whose boss still stands.
	AreaIndex frontier;
	int day = 1;
	double secondsPlayed = 0;
	double nextBossFight = 0;
	int lostBossFights = 0;
	int lostWaves = 0;
	bool wasLastWaveLost = false;
	int wavesLeftToFarm = 0;
	std::map<std::string, double> powerForDungeon;
};
