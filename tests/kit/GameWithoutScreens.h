#pragma once

#include "game/ads/IAdsWrapper.h"
#include "game/critters/Gender.h"
#include "game/equipment/EquipmentSet.h"
#include "game/save/DataPersistenceService.h"
#include "game/wallet/ItemType.h"
#include "kit/GameLog.h"
#include "kit/TestClock.h"
#include "velmora/engine/injection/Container.h"

#include <functional>

namespace critters {
class CharacterEquipmentInstance;
class NewCharacterHandler;
class RewardPack;
} // namespace critters
namespace velmora {
class Engine;
}

// Runs all services, caches and backends of the real game on the shipped data, with a save on disk but without scenes.
// Time passes only when the test advances it, and random numbers are seeded.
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

	// Runs one frame of the given length.
	void Pass(double seconds);
	// Closes the game, which saves, and opens it again after the given time. A negative time sets the device's clock
	// back.
	void Reopen(double secondsAway = 0);
	// Ends the run without saving, as after a crash or a requested restart, and starts the next one.
	void Restart();

	// These change both the save and the caches.
	void Give(const RewardPack& pack);
	void SetAmount(ItemType type, std::int64_t amount);
	std::shared_ptr<NewCharacterHandler> GiveCritter(const std::string& species, Gender gender = Gender::Male);
	std::shared_ptr<CharacterEquipmentInstance> GiveRelic(EquipmentType slot, std::uint8_t rank = 0,
		EquipmentSet::SetEffect set = EquipmentSet::SetEffect::AttackPercentage);

	// These read the caches.
	std::int64_t Amount(ItemType type);
	std::shared_ptr<NewCharacterHandler> Leader();

	// The differences between the caches and the save, one line each.
	std::string Disagreements();
	// True if a logged line contains the text.
	bool HasLogged(std::string_view text) const;

	// The result and the duration of advertisements, set by the test.
	struct Ads {
		RewardedAdsResult result = RewardedAdsResult::DisplayedWithSuccess;
		double seconds = 0;
		int shown = 0;
	};

	TestClock clock;
	GameLog log;
	Ads ads;
	// The reason of a requested restart. Empty if there was none.
	std::string restartReason;

private:
	struct Machine;

	void StartRun();
	void EndRun();
	void Finish(Task<> task);

	std::unique_ptr<Machine> machine;
	std::shared_ptr<Scope> scope;
};
