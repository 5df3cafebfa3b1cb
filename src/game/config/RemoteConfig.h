#pragma once

#include "base/json/Json.h"
#include "game/config/DataRepositoryAsset.h"
#include "game/data/GameViewConfigs.h"
#include "game/data/IRemoteConfig.h"
#include "game/data/PackageConfigs.h"

// The configuration of this run: a data set, switches and screen settings, with what the configuration service sent
// merged over them.
class RemoteConfig : public IRemoteConfig {
public:
	static constexpr const char* CalibrationScope = "Calibration";
	static constexpr const char* EconomyScopeName = "EconomyRepository";
	// What is asked of the configuration service.
	static const std::vector<std::string> Scopes;

	explicit RemoteConfig(std::shared_ptr<DataRepositoryAsset> dataRepositoryAsset);

	// Merges scopes, given by name, and prepares the data set. A record that cannot be read is logged and left out; any
	// other failure is thrown and leaves the data set half merged: then start over from a fresh one.
	void SetScopes(const OrderedMap<std::string, JsonValue>& scopes);
	// For switches that a build sets by itself. At present there are none.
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
	void SetScope(std::string_view name, const JsonValue& scope);
	void AddOffers(const JsonValue& scope);
	void MergeRecords(std::string_view name, const JsonValue& scope);

	std::shared_ptr<DataRepositoryAsset> data_;
	FeatureFlags featureFlags_;
	GameViewConfigs gameViewConfigs_;
	PackageConfigs packageConfigs_;
};
