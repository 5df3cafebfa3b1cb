#pragma once

#include "game/config/DataRepositoryAsset.h"

namespace critters {

// What must hold in the game's data so that it can be played: names that exist, numbers within their range, contents
// that can be given. A test asks it of the shipped tables, and RemoteConfig of each entry that the configuration
// service sends. Whether the data are complete, and have texts and pictures, is up to the test alone.
//
// Check throws an ArgumentException that names the fault. A record may only name those of prepared repositories.
class DataRules {
public:
	explicit DataRules(const DataRepositoryAsset& data) : data(data) {}

	void Check(const CharacterSkillInformation& skill) const;
	void Check(const CharacterInformation& species) const;
	void Check(const EnemyData& enemy) const;
	void Check(const AreaData& area) const;
	void Check(const DifficultyData& difficulty) const;
	void Check(const DungeonConfig& dungeon) const;
	void Check(const QuestData& quest) const;
	void Check(const StoreProductData& product) const;
	void Check(const CritterSkillSlot& slot) const;
	void Check(const CharacterItemBalanceData& values) const;
	void Check(const EconomyRepository& economy) const;

private:
	void CheckSkill(const std::string& id) const;
	void CheckSpecies(const std::string& id) const;
	void CheckScenery(const AssetKey& address) const;
	void CheckWave(const Array<EnemyCountData>& wave) const;
	void CheckReward(const Reward& reward) const;
	void CheckDraw(const SimpleRewardDraftSpec& draw) const;
	void CheckDraw(const CharacterDraftSpecs& draw) const;
	bool HasCritterOf(Rarity rarity, const std::string& besides = {}) const;

	const DataRepositoryAsset& data;
};

} // namespace critters
