#pragma once

#include "kit/GameWithoutScreens.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/random/Random.h"

namespace critters {
class ICharacterEquipmentInstance;
class UpgradeOffering;
} // namespace critters

// Fuzzes all services of the game. Each move picks a request with random arguments and judges, as a screen would,
// whether it is allowed. One that is allowed must go through; now and then one that is not is made all the same, and
// must restart the game and change nothing. Time passes, and the game is left, crashes and has its clock changed in
// between. Failures are reported to the running test.
class RandomPlayer : public GameWithoutScreens {
public:
	explicit RandomPlayer(std::uint64_t seed);

	// Ends early at the first failure.
	void Play(int requests);

	// How many requests of each kind went through, and how many were refused in all.
	OrderedMap<std::string, int> accepted;
	int refused = 0;

private:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Critters = std::vector<Critter>;
	using Relic = std::shared_ptr<ICharacterEquipmentInstance>;
	using Ids = std::vector<std::string>;

	// What a request is about to do to the player's critters and relics.
	struct Effect {
		Ids takes = {};
		bool gives = false;
	};

	// RandomPlayer.cpp
	void Move();
	void Request(bool isAllowed, const Effect& effect, const std::function<void()>& request,
		const char* kind = __builtin_FUNCTION());
	void ExpectRefusal(const std::function<void()>& request);
	void CheckOwnership(const Effect& effect);
	OrderedSet<std::string> OwnedIds();
	std::string Possessions();
	void Wait();
	void Leave();
	void Crash();
	void Windfall();
	void BeginRun();

	// RandomPlayerCollecting.cpp
	void LevelUp();
	void RankUp();
	void SkillUp();
	void UnlockSkill();
	void ArrangeParty();
	void Lock();
	void SellCritters();
	void Expand();
	void Breed();
	void Equip();
	void TakeOff();
	void UpgradeRelic();
	void SellRelics();
	void CollectDexReward();
	void CollectBadge();
	void Buy();
	void Restock();

	// RandomPlayerProgressing.cpp
	void Fight();
	void Capture();
	void Travel();
	void RunDungeon();
	void Sweep();
	void CollectQuest();
	void CollectTimeAway();
	void CollectFeatureReward();
	void Learn();

	bool OneIn(int count) { return dice.Range(0, count) == 0; }
	int Below(std::int64_t count) { return dice.Range(0, static_cast<std::int32_t>(count)); }
	// An empty value from an empty list.
	template<class T>
	T AnyOf(const std::vector<T>& items) {
		return items.empty() ? T() : items[static_cast<std::size_t>(Below(std::ssize(items)))];
	}
	// Each once.
	Critters PickCritters(int most, const std::function<bool(const NewCharacterHandler&)>& fits = nullptr);
	Critter AnyCritter() { return PickCritters(1).at(0); }
	bool AreSpare(const Critters& critters, const Critter& target);
	bool HasRoom();
	bool Has(ItemType type, std::int64_t amount);
	static Ids IdsOf(const Critters& critters);
	// With the relics that they wear.
	static Effect Taking(const Critters& critters);
	// Does what the screens do with a pack that a service hands back.
	void Show(const std::shared_ptr<RewardPack>& pack);

	RandomEngine dice;
	OrderedSet<std::string> owned;
	OrderedSet<std::string> gone;
	int requestsMade = 0;
};
