#pragma once

#include "game/critters/AffinitySystemRepository.h"
#include "game/data/IRemoteConfig.h"

namespace critters {

// Gives battles and screens the type chart: which traits are strong or weak against each other.
class IAffinityProvider {
public:
	virtual ~IAffinityProvider() = default;
	virtual const std::vector<std::shared_ptr<AffinitySystemData>>& GetAffinityList() const = 0;
	virtual const OrderedMap<Traits, std::shared_ptr<AffinitySystemData>>& GetAffinityMap() const = 0;
	// If true, the damage bonus grows with the number of matching traits. Otherwise a single match gives the full
	// bonus.
	virtual bool IncrementalAffinity() const = 0;
};

// The type chart, read from the game's data.
class AffinitySystemManager : public IAffinityProvider {
public:
	AffinitySystemManager(const IRemoteConfig& remoteConfig, AffinitySystemRepository& repository)
		: remoteConfig(remoteConfig), repository(repository) {
		repository.Prepare();
	}

	const std::vector<std::shared_ptr<AffinitySystemData>>& GetAffinityList() const override {
		return repository.affinitySystemList;
	}
	const OrderedMap<Traits, std::shared_ptr<AffinitySystemData>>& GetAffinityMap() const override {
		return repository.traits;
	}
	bool IncrementalAffinity() const override { return remoteConfig.featureFlags().incrementalAffinitySystemEnabled; }

private:
	const IRemoteConfig& remoteConfig;
	const AffinitySystemRepository& repository;
};

} // namespace critters
