#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/Rarity.h"
#include "game/wallet/ItemType.h"

#include <memory>
#include <optional>

namespace velmora {
class JsonValue;
class Members;
} // namespace velmora

namespace critters {

// The event that a badge counts. In the data, "Kind" selects the class: {"Kind": "MobKillCondition", "SpecificMobId":
// "wild_pig"}.
struct BadgeCondition {
	virtual ~BadgeCondition() = default;
	static std::shared_ptr<BadgeCondition> NewFromJson(const JsonValue& json);

	// For debugging only.
	virtual std::string GetDescription() const = 0;
	virtual bool hasRelativeValue() const { return true; }

	virtual void List(Members& m) = 0;
};

struct CampaignAreaCondition : BadgeCondition {
	AreaIndex areaIndex;
	bool matchAnyDifficulty = true;

	// With matchAnyDifficulty, every stage of the area matches at every difficulty.
	bool Matches(const AreaIndex& stage) const;

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct CritterCaptureCondition : BadgeCondition {
	std::string specificCritterId;
	std::optional<CharacterAge> specificAge;
	std::optional<Rarity> specificRarity;

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct CritterBreedCondition : BadgeCondition {
	std::string specificCritterId;

	bool Matches(std::string_view critterId) const;

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct CritterEvolvedCondition : BadgeCondition {
	bool useSpecificCritter = false;
	std::string specificCritterId;
	bool useSpecificRank = false;
	std::uint8_t specificRank = 0;

	bool Matches(std::string_view critterId, std::uint8_t newRank) const;

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct MobKillCondition : BadgeCondition {
	std::string specificMobId;

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct BattleWinCondition : BadgeCondition {
	std::optional<AreaIndex> specificArea;
	std::optional<bool> isPvP;

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct ItemCollectionCondition : BadgeCondition {
	ItemType itemType{};

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct CritterLevelUpCondition : BadgeCondition {
	std::string specificCritterId;
	bool useTargetLevel = false;
	std::int32_t targetLevel = 0;

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct DungeonCompletionCondition : BadgeCondition {
	std::string dungeonId;

	bool Matches(std::string_view id) const { return !dungeonId.empty() && dungeonId == id; }
	std::int32_t GetScoreForLevel(std::int32_t level) const { return level; }
	bool hasRelativeValue() const override { return false; }

	std::string GetDescription() const override;
	void List(Members& m) override;
};

struct CustomCondition : BadgeCondition {
	std::string description;

	std::string GetDescription() const override;
	void List(Members& m) override;
};

} // namespace critters
