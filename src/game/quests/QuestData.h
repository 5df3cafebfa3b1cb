#pragma once

#include "velmora/base/Enum.h"

#include <memory>
#include <string>
#include <string_view>

namespace velmora {
class Members;
}

namespace critters {

class RewardPack;

// Saves hold the number, so new values come at the end.
ENUM(QuestType, Undefined, Login, CaptureWildCritters, BreedCritters, AcquireEquipments, UpgradeEquipments,
	PurchaseItems, BeatEnemies, WinBattles, PlayTime);

// Saves hold the number, so new values come at the end.
ENUM(QuestDifficulty, Easy, Medium, Hard);

// Identifies a quest. There is one for each combination of type and difficulty.
struct QuestId {
	QuestType questType{};
	QuestDifficulty questDifficulty{};

	bool operator==(const QuestId&) const = default;
	std::string ToText() const; // such as PlayTime_Hard
	// Parses the result of ToText. Throws ArgumentException when it names no quest.
	static QuestId FromText(std::string_view text);

	void List(Members& m);
};

std::uint64_t KeyHash(const QuestId& id);

// The definition of a quest: a small task for one day.
struct QuestData {
	std::string description; // text key
	QuestType type{};
	QuestDifficulty difficulty{};
	std::int32_t targetScore = 0;
	std::shared_ptr<RewardPack> rewardPack;

	QuestId id() const { return {type, difficulty}; }

	void List(Members& m);
};

// The player's progress with one of the daily quests; part of the save.
struct QuestProgress {
	QuestId questId;
	std::int32_t score = 0;
	bool isCollected = false;

	void List(Members& m);
};

} // namespace critters
