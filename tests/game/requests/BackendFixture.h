#pragma once

#include "game/app/PlatformSubstitutes.h"
#include "game/requests/BackendBroker.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/ISaveAnalytics.h"
#include "game/save/SaveFixture.h"
#include "game/save/storages/RosterStorage.h"
#include "kit/CritterWorld.h"

// A save that is ready, a small game around it, and the backend's broker at work.
class BackendFixture : public SaveFixture {
protected:
	BackendFixture() {
		world.factory();
		service->Initialize("p1", {}).Forget();
		broker->StartAsync({}).Forget();
		EXPECT_TRUE(RunUntil([this] { return service->isReady(); }));
		engine.Step(0);
		log.lines.clear();
	}
	~BackendFixture() override { service->Dispose(); }

	template<class T>
	T& Saved() {
		return *service->Load<T>();
	}
	std::string AddCritter(const std::string& species) {
		const auto critter = world.Saved(species);
		Saved<RosterStorage>().characters.Set(critter->uniqueId(), critter);
		return critter->uniqueId();
	}

	struct NoAnalytics : ISaveAnalytics {
		void Setup(std::shared_ptr<RosterStorage>, std::shared_ptr<PlayerStorage>,
			std::shared_ptr<InventoryStorage>) override {}
	};

	CritterWorld world;
	Economy economy{world.economyData};
	std::shared_ptr<DataPersistenceService> service = Make<DataPersistenceService>(
		std::make_shared<CloudSaveDummy>(), authentication, std::make_shared<NoAnalytics>());
	std::shared_ptr<BackendBroker> broker = Make<BackendBroker>(economy, *service);
};
