#pragma once

#include "velmora/base/Owned.h"

namespace critters {

class Economy;
class IAffinityProvider;
class ISkillStatProvider;
class StatusConditionManager;

// The services that every fighter needs.
class FighterServices final : public Owned {
public:
	FighterServices(const Economy& economy, const IAffinityProvider& affinityProvider,
		const ISkillStatProvider& skillStatProvider, const StatusConditionManager& statusConditionManager)
		: economy(economy),
		  affinityProvider(affinityProvider),
		  skillStatProvider(skillStatProvider),
		  statusConditionManager(statusConditionManager) {}

	const Economy& economy;
	const IAffinityProvider& affinityProvider;
	const ISkillStatProvider& skillStatProvider;
	const StatusConditionManager& statusConditionManager;
};

} // namespace critters
