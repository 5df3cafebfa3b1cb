#pragma once

#include "game/breeding/BreedingOutcomes.h"
#include "game/campaign/AreaIndex.h"
#include "game/pacing/QuickBattleField.h"
#include "game/rules/Defines.h"

#include <deque>

namespace critters {
class IGameFlowController;
class Reward;
class StoreProductInstanceV2;
} // namespace critters

// A sensible player who pays no money and watches no advertisements. The party fights the real battles; between them
// the tamer collects, breeds, shops, trains and dresses it through the real services. It uses what the game teaches
// (roles, traits, sets, the odds of an egg) by rules of thumb, and knows no formula. It reads no tutorials and takes no
// time to think, so it is somewhat quicker than a person.
class Tamer : public QuickBattleField {
public:
	// A boss has fallen.
	struct Milestone {
		AreaIndex stage;
		int day;
		// Of play, since the first start.
		double minutes;
		// Since the boss before it fell, by the calendar.
		double daysHeld;
		int lostBossFights;
		int lostWaves;
		double partyPower;
		// Whether any member has a level or a rank to come.
		bool canGrow;
		// Role, rank and level of each member, then the means of their relics and skills.
		std::string party;
	};

	// What a tamer may do without, to find out what it is worth.
	enum class Habit { Breeding, Dungeons, Relics };

	explicit Tamer(std::uint64_t seed) : QuickBattleField(seed) {}
	~Tamer() override;

	// Three visits a day, until that boss has fallen or that day is over.
	void PlayUntilBeaten(AreaIndex lastStage, int lastDay);

	std::optional<Habit> neglected;
	std::function<void(const Milestone&)> onMilestone;
	std::vector<Milestone> milestones;
	std::optional<double> minutesToFirstEgg;
	// Minutes of play at which a boss fell or the Critter Book gained a page.
	std::vector<double> novelties;
	// By purpose.
	std::map<std::string, std::int64_t> coinsSpent;

private:
	// The first in any case, the others for spare coins.
	static constexpr int EggsOfVisit = 3;
	// So many friends of one rank are kept for evolving.
	static constexpr int EnoughOfferings = 12;
	using Relic = std::shared_ptr<ICharacterEquipmentInstance>;
	using RankCounts = std::array<int, Defines::MaxCritterRank + 1>;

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
	std::string DescribeParty();
	double PartyPower();
	void BeginFlow(std::shared_ptr<IGameFlowController> next);
	void EndFlow();
	void Await(const Task<>& task);
	[[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, double limitSeconds, double frame = Frame);
	bool isFinished() const;

	// TamerCare.cpp
	void CareForParty();
	void Spend(const std::string& purpose, void (Tamer::*activity)());
	void CollectRewards();
	void CollectTimeAway();
	void MakeRoom();
	void Breed();
	Team Suitors();
	double WorthOfEgg(const Critter& first, const Critter& second, const RankCounts& bench);
	void Apply(const std::shared_ptr<RewardPack>& pack);
	Team Members();
	// The others, strongest first.
	Team Bench();
	RankCounts CountBench();
	int LowestRank();
	std::vector<std::string> MemberIds();
	bool HasRoom();
	bool HasCoins(std::int64_t amount) { return Amount(ItemType::SoftCurrency) >= amount; }
	// Beyond what is put by for eggs and for an evolution that is near.
	bool HasSpareCoins(std::int64_t amount);
	AreaIndex highestStage();

	// TamerParty.cpp
	void ArrangeParty();
	double WorthOfParty(const Team& party);
	double Advantage(const Critter& critter);
	void HandOverRelics(const Critter& from, const Critter& to);
	void Dress();
	double WorthOfOutfit(const Critter& wearer, const ICharacterEquipmentInstance* tried, bool onceUpgraded);
	void UpgradeRelics();
	bool TryUpgrade(const std::shared_ptr<EquipmentHandler>& relic, const Critter& wearer, int level);

	// TamerTraining.cpp
	void Evolve();
	bool TryEvolve(const Critter& critter, const Team& reserved);
	bool TryReachMaxLevel(const Critter& critter);
	void FeedTreats();
	void Feed(const Critter& critter, ItemType treat);
	void ImproveSkills();
	bool IsSpare(const Critter& critter) const;
	// The member whose skills a critter of this species would improve, if any.
	Critter PupilOf(const std::string& species);

	// TamerStore.cpp
	void Shop();
	bool IsWanted(const StoreProductInstanceV2& product);
	bool IsWorthCoins(const Reward& reward, std::int64_t price);

	std::shared_ptr<IGameFlowController> flow;
	AreaIndex goal;
	// The first whose boss still stands.
	AreaIndex frontier;
	DateTime frontierReached = clock.now;
	// Those of that boss, once it has won a fight.
	Traits fearedTraits{};
	int day = 1;
	double secondsPlayed = 0;
	double nextBossFight = 0;
	int lostBossFights = 0;
	int lostWaves = 0;
	bool wasLastWaveLost = false;
	int wavesLeftToFarm = 0;
	int eggsLeft = 0;
	// It is upgraded in the inventory until it is better than the one that it replaces.
	Relic nextRelic;
	// Of the latest eggs. They are not given away.
	std::deque<std::string> parentIds;
	std::map<std::pair<std::string, std::string>, std::vector<BreedingOutcome>> knownOdds;
	std::map<std::string, double> powerForDungeon;
};

// The rank with the share of its levels that is done: 2.5 is half way through rank 2.
double Maturity(const Tamer::Critter& critter);
