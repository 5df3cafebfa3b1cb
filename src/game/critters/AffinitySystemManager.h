#pragma once

#include "game/critters/AffinitySystemRepository.h"
#include "game/data/IRemoteConfig.h"

// Tells battles and screens which traits beat each other.
class IAffinityProvider {
public:
	virtual ~IAffinityProvider() = default;
	virtual const std::vector<std::shared_ptr<AffinitySystemData>>& GetAffinityList() const = 0;
	virtual const OrderedMap<Traits, std::shared_ptr<AffinitySystemData>>& GetAffinityMap() const = 0;
	// Whether each point of affinity counts, or only that there is one.
	virtual bool IncrementalAffinity() const = 0;
};

// Which trait is strong or weak against which.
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
