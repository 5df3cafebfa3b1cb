#pragma once

#include "game/config/DataRepositoryAsset.h"
#include "game/data/GameViewConfigs.h"
#include "game/data/IRemoteConfig.h"
#include "game/data/PackageConfigs.h"
#include "velmora/base/json/Json.h"

namespace critters {

class DataRules;

// The configuration of this run: the game's data, feature flags and screen settings, with the values of the
// configuration service merged into them.
class RemoteConfig : public IRemoteConfig {
public:
	static constexpr const char* CalibrationScope = "Calibration";
	static constexpr const char* EconomyScopeName = "EconomyRepository";
	// The scopes that are requested from the configuration service.
	static const std::vector<std::string> Scopes;

	explicit RemoteConfig(std::shared_ptr<DataRepositoryAsset> dataRepositoryAsset);

	// Merges the given scopes. Whatever cannot be read, or breaks one of the DataRules, is ignored with a line in the
	// log: an entry of a table, a number of the economy, a flag, an offer. All the others count.
	void SetScopes(const OrderedMap<std::string, JsonValue>& scopes);
	// For feature flags that depend on the build. There are none.
	void ApplyFeatureFlagOverrides() {}

	const FeatureFlags& featureFlags() const override { return featureFlags_; }
	FeatureFlags& featureFlags() { return featureFlags_; }
	const GameViewConfigs& gameViewConfigs() const override { return gameViewConfigs_; }
	GameViewConfigs& gameViewConfigs() { return gameViewConfigs_; }
	const PackageConfigs& packageConfigs() const override { return packageConfigs_; }

	const std::shared_ptr<DataRepositoryAsset>& data() const { return data_; }
	CharacterRepository& characterRepository() const override { return data_->characterRepository; }
	CharacterSkillRepository& characterSkillRepository() const override { return data_->characterSkills; }
	BadgeRepository& badgeRepository() const override { return data_->badgeRepository; }
	EconomyRepository& economyRepository() const override { return data_->economyRepository; }
	QuestsRepository& questRepository() const override { return data_->questsRepository; }
	EnemyRepository& enemyRepository() const override { return data_->enemyRepository; }
	CritterSkillSlotSystemRepository& critterSkillSlotSystemRepository() const override {
		return data_->critterSkillSlotSystemRepository;
	}
	StoreRepository& storeRepository() const override { return data_->storeRepository; }

private:
	void ReplaceDungeons(const JsonValue& scope, const DataRules& rules);
	void AddOffers(const JsonValue& scope, const DataRules& rules);

	std::shared_ptr<DataRepositoryAsset> data_;
	FeatureFlags featureFlags_;
	GameViewConfigs gameViewConfigs_;
	PackageConfigs packageConfigs_;
};

} // namespace critters
