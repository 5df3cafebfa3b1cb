/*
 * Creates badge conditions from JSON, tests game events against some of them, and describes them
 * in English. The Kind text in the JSON selects a row of a table, whose function makes an object
 * with default values. Each class's List then ties its fields to JSON names and states the same
 * Kind as a constant, so a written condition can be recognized when it is read again. In most
 * classes an empty or unset field means no restriction.
 */
#include "game/badges/BadgeCondition.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"

namespace critters {

namespace {

// Shared by the lookup and every List, so reading and writing agree on the key.
constexpr const char* KindName = "Kind";

// Gives all the factories one signature, so the table can hold plain function pointers and stay
// constexpr.
template<class T>
std::shared_ptr<BadgeCondition> New() {
	return std::make_shared<T>();
}

struct Kind {
	std::string_view name;
	std::shared_ptr<BadgeCondition> (*create)();
};

// Each name must equal the constant in that class's List, otherwise a condition could be written
// but not read back. A new class needs a row here too.
constexpr Kind Kinds[] = {
	{"CampaignAreaCondition", &New<CampaignAreaCondition>},
	{"CritterCaptureCondition", &New<CritterCaptureCondition>},
	{"CritterBreedCondition", &New<CritterBreedCondition>},
	{"CritterEvolvedCondition", &New<CritterEvolvedCondition>},
	{"MobKillCondition", &New<MobKillCondition>},
	{"BattleWinCondition", &New<BattleWinCondition>},
	{"ItemCollectionCondition", &New<ItemCollectionCondition>},
	{"CritterLevelUpCondition", &New<CritterLevelUpCondition>},
	{"DungeonCompletionCondition", &New<DungeonCompletionCondition>},
	{"CustomCondition", &New<CustomCondition>},
};

} // namespace

// Only picks and creates the type; the other fields of the JSON are not read here. Names must
// match exactly, including case.
std::shared_ptr<BadgeCondition> BadgeCondition::NewFromJson(const JsonValue& json) {
	const JsonValue& name = json[KindName];
	for (const Kind& kind : Kinds) {
		if (name.IsText() && name.AsText() == kind.name) return kind.create();
	}
	// Reached for an unknown name and for a Kind that is not text. Writing the value as JSON shows
	// in the message which of the two it was.
	throw JsonException("no kind of badge condition: " + name.Write());
}

bool CampaignAreaCondition::Matches(const AreaIndex& stage) const {
	// With areaIndex at area 3, difficulty 2, level 5, a stage at area 3, difficulty 1, level 9
	// matches only if matchAnyDifficulty is set. That flag ignores the level as well as the
	// difficulty.
	return matchAnyDifficulty ? areaIndex.area == stage.area : areaIndex == stage;
}

std::string CampaignAreaCondition::GetDescription() const {
	return matchAnyDifficulty ? Format("Complete area {0} (any difficulty)", areaIndex.area)
							  : Format("Complete area {0} (difficulty {1}, level {2})", areaIndex.area,
									areaIndex.difficulty, areaIndex.level);
}

void CampaignAreaCondition::List(Members& m) {
	m.Constant(KindName, "CampaignAreaCondition")("AreaIndex", areaIndex)("MatchAnyDifficulty", matchAnyDifficulty);
}

// Only the first restriction found is named, in the order id, age, rarity. With both age and
// rarity set, the text mentions the age alone.
std::string CritterCaptureCondition::GetDescription() const {
	if (!specificCritterId.empty()) return "Capture critter: " + specificCritterId;
	if (specificAge) return Format("Capture {0} critters", *specificAge);
	return specificRarity ? Format("Capture {0} rarity critters", *specificRarity) : "Capture any critters";
}

void CritterCaptureCondition::List(Members& m) {
	m.Constant(KindName, "CritterCaptureCondition")("SpecificCritterId", specificCritterId);
	m("SpecificAge", specificAge)("SpecificRarity", specificRarity);
}

bool CritterBreedCondition::Matches(std::string_view critterId) const {
	// An empty id accepts every critter.
	return specificCritterId.empty() || specificCritterId == critterId;
}

std::string CritterBreedCondition::GetDescription() const {
	return specificCritterId.empty() ? "Breed any critter" : "Breed " + specificCritterId;
}

void CritterBreedCondition::List(Members& m) {
	m.Constant(KindName, "CritterBreedCondition")("SpecificCritterId", specificCritterId);
}

bool CritterEvolvedCondition::Matches(std::string_view critterId, std::uint8_t newRank) const {
	// The flag alone does not restrict anything: with an empty id, every critter is still
	// accepted.
	const bool isOtherCritter = useSpecificCritter && !specificCritterId.empty() && specificCritterId != critterId;
	// The rank must be equal, not just reached. With specificRank 3, a critter that evolves to
	// rank 4 does not match.
	return !isOtherCritter && (!useSpecificRank || specificRank == newRank);
}

std::string CritterEvolvedCondition::GetDescription() const {
	// Uses the same test as Matches, so a set flag with an empty id also reads "Evolve any
	// critter".
	return useSpecificCritter && !specificCritterId.empty() ? "Evolve " + specificCritterId : "Evolve any critter";
}

void CritterEvolvedCondition::List(Members& m) {
	m.Constant(KindName, "CritterEvolvedCondition")("UseSpecificCritter", useSpecificCritter);
	m("SpecificCritterId", specificCritterId)("UseSpecificRank", useSpecificRank)("SpecificRank", specificRank);
}

std::string MobKillCondition::GetDescription() const {
	return specificMobId.empty() ? "Defeat any mobs" : "Defeat mob: " + specificMobId;
}

void MobKillCondition::List(Members& m) { m.Constant(KindName, "MobKillCondition")("SpecificMobId", specificMobId); }

std::string BattleWinCondition::GetDescription() const {
	// An area takes precedence, and the text then leaves out the kind of battle.
	if (specificArea) return Format("Win battles in {0}", *specificArea);
	// isPvP has three states. The first test asks whether it is set at all, and only then is its
	// value read.
	return !isPvP ? "Win any battles" : *isPvP ? "Win PvP battles" : "Win PvE battles";
}

void BattleWinCondition::List(Members& m) {
	m.Constant(KindName, "BattleWinCondition")("SpecificArea", specificArea)("IsPvP", isPvP);
}

std::string ItemCollectionCondition::GetDescription() const { return Format("Collect {0} items", itemType); }

void ItemCollectionCondition::List(Members& m) {
	m.Constant(KindName, "ItemCollectionCondition")("ItemType", itemType);
}

std::string CritterLevelUpCondition::GetDescription() const {
	// targetLevel counts only while useTargetLevel is set. With an empty id and target 10 the text
	// is "Level up any critter to level 10".
	if (specificCritterId.empty()) {
		return useTargetLevel ? Format("Level up any critter to level {0}", targetLevel) : "Level up any critters";
	}
	return useTargetLevel ? Format("Level up {0} to level {1}", specificCritterId, targetLevel)
						  : "Level up " + specificCritterId;
}

void CritterLevelUpCondition::List(Members& m) {
	m.Constant(KindName, "CritterLevelUpCondition")("SpecificCritterId", specificCritterId);
	m("UseTargetLevel", useTargetLevel)("TargetLevel", targetLevel);
}

std::string DungeonCompletionCondition::GetDescription() const {
	// Here an empty id is reported as unspecified, not as any dungeon.
	return dungeonId.empty() ? "Complete dungeon levels (no dungeon specified)" : "Progress through " + dungeonId;
}

void DungeonCompletionCondition::List(Members& m) {
	m.Constant(KindName, "DungeonCompletionCondition")("DungeonId", dungeonId);
}

std::string CustomCondition::GetDescription() const { return description.empty() ? "Custom condition" : description; }

void CustomCondition::List(Members& m) { m.Constant(KindName, "CustomCondition")("Description", description); }

} // namespace critters
