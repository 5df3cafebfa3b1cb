#pragma once

#include "engine/injection/Container.h"
#include "game/ads/IAdsWrapper.h"
#include "game/critters/Gender.h"
#include "game/equipment/EquipmentSet.h"
#include "game/save/DataPersistenceService.h"
#include "game/wallet/ItemType.h"
#include "kit/GameLog.h"
#include "kit/TestClock.h"

#include <functional>

class CharacterEquipmentInstance;
class Engine;
class NewCharacterHandler;
class RewardPack;

// All services, caches and backends of the real game on the shipped data, with a save on disk, but without any scene:
// no battle runs and no screen listens. The clock stands still unless it is moved, and chance is seeded.
class GameWithoutScreens {
public:
	enum class Start { WithFirstCritter, BeforeFirstChoice };

	explicit GameWithoutScreens(Start start = Start::WithFirstCritter, int starter = 0);
	virtual ~GameWithoutScreens();

	const std::shared_ptr<Scope>& services() const { return scope; }
	template<class Service>
	Service& Get() {
		return scope->Reference<Service>();
	}
	template<class Storage>
	Storage& Saved() {
		return *Get<DataPersistenceService>().Load<Storage>();
	}

	// One frame of that length.
	void Pass(double seconds);
	// The player leaves the game, which saves, and opens it again after that time. A negative one sets the clock back.
	void Reopen(double secondsAway = 0);
	// The run ends without saving, as after a crash or a restart that a service has ordered, and the next one begins.
	void Restart();

	// These give to the save and the caches alike.
	void Give(const RewardPack& pack);
	void SetAmount(ItemType type, std::int64_t amount);
	std::shared_ptr<NewCharacterHandler> GiveCritter(const std::string& species, Gender gender = Gender::Male);
	std::shared_ptr<CharacterEquipmentInstance> GiveRelic(EquipmentType slot, std::uint8_t rank = 0,
		EquipmentSet::SetEffect set = EquipmentSet::SetEffect::AttackPercentage);

	// As the screens show them.
	std::int64_t Amount(ItemType type);
	std::shared_ptr<NewCharacterHandler> Leader();

	// Where the caches differ from the save, one line each.
	std::string Disagreements();
	// Whether the log has a line with this text.
	bool HasLogged(std::string_view text) const;

	// Advertisements end as the test says, after the time that it says.
	struct Ads {
		RewardedAdsResult result = RewardedAdsResult::DisplayedWithSuccess;
		double seconds = 0;
		int shown = 0;
	};

	TestClock clock;
	GameLog log;
	Ads ads;
	// Why this run has asked for a restart; empty while it has not.
	std::string restartReason;

private:
	struct Machine;

	void StartRun();
	void EndRun();
	void Finish(Task<> task);

	std::unique_ptr<Machine> machine;
	std::shared_ptr<Scope> scope;
};
