#include "data/Critters.h"

#include <algorithm>
#include <array>
#include <map>
#include <utility>

#include "data/Values.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace Data {

namespace {

constexpr std::array<std::string_view, 5> Rarities{"Common", "Uncommon", "Rare", "Epic", "Legendary"};
// These stats grow with rank and level. A merged species has slightly more of them than its parents.
constexpr std::array<const char*, 3> GrowingStats{"Hp", "Attack", "Defense"};
constexpr std::array<const char*, 5> FixedStats{"Speed", "Accuracy", "Resistance", "CriticalChance", "CriticalDamage"};

constexpr std::size_t SkillRanks = 5;

struct Critter {
	std::string id;
	std::size_t rarity = 0;
	std::string range;
	std::string role;
	std::vector<std::string> traits; // the trait that determines the colours comes first
	std::string passive;
	JsonValue stats;
	int body = 0;
};

std::size_t RarityOf(const Row& row) {
	const auto found = std::ranges::find(Rarities, row["Rarity"]);
	if (found == Rarities.end()) row.Fail("Rarity", "Common, Uncommon, Rare, Epic or Legendary");
	return static_cast<std::size_t>(found - Rarities.begin());
}

Critter Read(const Row& row) {
	Critter critter{.id = row.name(),
		.rarity = RarityOf(row),
		.range = row["Range"],
		.role = row["Role"],
		.traits = row.Parts("Traits", ","),
		.passive = "passive_" + row.name(),
		.stats = {},
		.body = CutToWhole(row.Number("body"))};
	for (const char* stat : GrowingStats) critter.stats[stat] = ValueOf(row.Number(stat));
	for (const char* stat : FixedStats) critter.stats[stat] = ValueOf(row.Number(stat));
	critter.stats["Size"] = ValueOf(row.Number("Size"));
	return critter;
}

// The parents must be in the order of their ids.
Critter Merge(const Critter& first, const Critter& second, double bonus) {
	const bool isFirstBody = first.body >= second.body;
	const Critter& body = isFirstBody ? first : second;
	const Critter& colours = isFirstBody ? second : first;
	const auto [lower, higher] = std::minmax(first.rarity, second.rarity);
	Critter merge{.id = first.id + "_" + second.id,
		.rarity = std::min(higher + (higher - lower <= 1 ? 1 : 0), Rarities.size() - 1),
		.range = body.range,
		.role = body.role,
		.traits = colours.traits,
		.passive = colours.passive,
		.stats = {},
		.body = 0};
	for (const std::string& trait : body.traits) {
		if (std::ranges::find(merge.traits, trait) == merge.traits.end()) merge.traits.push_back(trait);
	}
	const auto mean = [&](const char* stat) {
		return (first.stats[stat].AsNumber() + second.stats[stat].AsNumber()) / 2;
	};
	for (const char* stat : GrowingStats) merge.stats[stat] = RoundHalfToEven(mean(stat) * bonus);
	for (const char* stat : FixedStats) merge.stats[stat] = RoundHalfToEven(mean(stat));
	merge.stats["Size"] = body.stats["Size"];
	return merge;
}

// The skills of a pool that the critter can learn: first those of its traits, then those without a trait, limited by
// its range and role.
JsonValue SkillPool(const Critter& critter, std::string_view pool, const Table& skills) {
	const auto allows = [](const Row& skill, std::string_view column, const std::string& own) {
		return !skill.Has(column) || skill[column] == own;
	};
	std::vector<std::string> traits = critter.traits;
	traits.emplace_back(); // skills without a trait are for all critters
	JsonValue found = JsonValue::Array();
	for (const std::string& trait : traits) {
		for (const Row& skill : skills.rows()) {
			const bool fits = skill["pool"] == pool && skill["Traits"] == trait &&
				allows(skill, "RangeAvailability", critter.range) && allows(skill, "RoleAvailability", critter.role);
			if (fits) found.Add(skill.name());
		}
	}
	return found;
}

std::string NameKey(const Critter& critter) { return "character_" + critter.id + "_name"; }

// Lists all faults at once: a new species brings a merge with every other, and names that are generated from halves of
// the parents' names are often alike.
void CheckNames(const std::vector<Critter>& critters, const Texts& texts) {
	std::string faults;
	std::string namelessMerge;
	std::map<std::string, std::string> keys; // by name
	for (const Critter& critter : critters) {
		const std::string key = NameKey(critter);
		const auto name = texts.find(key);
		if (name == texts.end() && critter.id.contains('_')) {
			namelessMerge = critter.id;
		} else if (name == texts.end()) {
			faults += "\n  " + key + " is missing";
		} else if (const auto [other, isNew] = keys.try_emplace(name->second, key); !isNew) {
			faults += Format("\n  {0} is \"{1}\", as is {2}", key, name->second, other->second);
		}
	}
	if (!namelessMerge.empty())
		faults += "\n  " + namelessMerge +
			" has none until both its parents have a character_<id>_description, "
			"a joke in two halves with | between them";
	if (!faults.empty()) throw FormatException("Each critter needs a name of its own in the texts:" + faults);
}

JsonValue Record(const Critter& critter, const Table& skills, const Texts& texts) {
	JsonValue record = Object(
		{{"Id", critter.id}, {"Name", texts.at(NameKey(critter))}, {"Rarity", Rarities[critter.rarity]},
			{"Range", critter.range}, {"Traits", Join(critter.traits, ",")}, {"Role", critter.role}});
	for (const JsonMember& stat : critter.stats.members()) record[stat.name] = stat.value;
	record["SpeciesPassiveId"] = critter.passive;
	for (const char* pool : {"Base", "Second", "Third"})
		record[std::string(pool) + "SkillPool"] = SkillPool(critter, pool, skills);
	record["BabySprite"] = critter.id + ".baby";
	record["AdultSprite"] = critter.id;
	return record;
}

// One value for each rank of a skill. A single number applies to all ranks.
JsonValue PerRank(const Row& skill, std::string_view column, double usual) {
	std::vector<double> values = skill.Numbers(column);
	if (values.empty()) values = {usual};
	if (values.size() == 1) values.resize(SkillRanks, values.front());
	if (values.size() != SkillRanks) skill.Fail(column, "one number or five");
	JsonValue list = JsonValue::Array();
	for (const double value : values) list.Add(ValueOf(value));
	return list;
}

// The names of effects consist of the moment and the kind of effect, for example HitFire.
std::string Effect(const std::string& moment, const Row& skill) { return moment + ToFirstUpper(skill["fx"]); }

// An area lies on the ground for a time and hits whoever stands on it.
void AddArea(JsonValue& skill, const Row& row) {
	if (!row.Has("AOELifetime")) return;
	if (row.Number("AOETick") <= 0) row.Fail("AOETick", "the seconds between two hits of the area");
	skill["FieldEffectPrefab"] = Effect("Field", row);
}

void AddEffects(JsonValue& skill, const Row& row) {
	const bool isBeam = row["cast"] == "Beam";
	skill["CastVFXAnchor"] = isBeam ? "CasterAttackPosition" : "CasterCenter";
	skill["CastVFXPrefab"] = Effect(row.Has("cast") ? row["cast"] : "Cast", row);
	const char* usualHit = row.Has("BlastRadius") ? "Blast" : "Hit";
	skill["HitVFXPrefab"] = Effect(row.Has("hit") ? row["hit"] : usualHit, row);
	if (row.Has("ProjectileSpeed")) skill["ProjectilePrefab"] = Effect("Projectile", row);
}

JsonValue Skill(const Row& row) {
	JsonValue skill = Object(
		{{"Id", row.name()}, {"Enabled", "yes"}, {"CanBeLearned", row["pool"] == "Boss" ? "no" : "yes"},
			{"RangeAvailability", "Any"}, {"RoleAvailability", "Any"}, {"GetStatsFrom", "Caster"}, {"BlastRadius", 0}});
	Take(skill, row,
		"Rarity SkillFlags RangeAvailability RoleAvailability Traits StatsMask Target Range ExecutionCount");
	Take(skill, row,
		"PositionalTargets DamagePercentageOverMaxHp TemporaryStat GetStatUsedToApplyTemporary "
		"AdditionalTemporaryStat");
	Take(skill, row, "GetStatUsedToApplyAdditionalTemporary BonusStats PushDistanceOnHit ProjectileSpeed");
	Take(skill, row, "BlastRadius AOETick AOELifetime EnemyDamageMultiplier BossDamageMultiplier");
	Take(skill, row, "EnemyCooldownMultiplier BossCooldownMultiplier AnticipationAnimation");
	for (const char* column : {"CooldownPerRank", "BaseValuePerRank", "AOEValuePerRank", "TemporaryStatValuePerRank",
			 "AdditionalTemporaryStatValuePerRank", "BonusStatsPerRank", "PassiveProcChancePerRank"})
		skill[column] = PerRank(row, column, 0);
	skill["StatusProcChancePerRank"] = PerRank(row, "StatusProcChancePerRank", 1);
	for (std::size_t rank = 0; rank < SkillRanks; ++rank) skill["StatusAccuracyPercentagePerRank"].Add(0);
	skill["Icon"] = Picture("skill-" + row.name());
	// The hit must match the animation's peak.
	if (row.Has("AnticipationAnimation"))
		skill["AnticipationTime"] = row["AnticipationAnimation"] == "Attack" ? 0.2 : 0.25;
	// Normal attacks are too frequent for a sound in advance. Attacks use the common hit sound.
	if (row["pool"] != "Base" && row.Has("AnticipationAnimation")) skill["AnticipationSound"] = "cast_" + row["fx"];
	if (row["fx"] == "heal" || row["fx"] == "up") skill["HitSound"] = "hit_" + row["fx"];
	AddEffects(skill, row);
	AddArea(skill, row);
	return skill;
}

// The pools of passive skills for traits or roles, in the order of their first skills.
JsonValue CustomPools(const Table& skills, const char* pool, const char* member, const char* column) {
	JsonValue pools = JsonValue::Array();
	for (const Row& skill : skills.rows()) {
		if (skill["pool"] != pool) continue;
		const auto isOwn = [&](const JsonValue& each) { return each[member].AsText() == skill[column]; };
		auto found = std::ranges::find_if(pools.Items(), isOwn);
		if (found == pools.Items().end()) {
			pools.Add(Object({{member, skill[column]}}));
			found = std::prev(pools.Items().end());
		}
		(*found)["Skills"].Add(skill.name());
	}
	return pools;
}

} // namespace

JsonValue Species(const Tables& tables, const Texts& texts) {
	std::vector<Critter> critters;
	std::vector<const Row*> exceptions;
	for (const Row& row : tables.at("species").rows()) {
		if (row.name().find('_') == std::string::npos)
			critters.push_back(Read(row));
		else
			exceptions.push_back(&row);
	}
	const double bonus = tables.at("economy")["mergeBonus"].Number("value");
	std::vector<Critter> merges;
	for (const Critter& first : critters) {
		for (const Critter& second : critters) {
			if (first.id < second.id) merges.push_back(Merge(first, second, bonus));
		}
	}
	const auto placeOf = [&](const Critter& merge) {
		return std::ranges::find(exceptions, merge.id, &Row::name) - exceptions.begin();
	};
	std::ranges::sort(
		merges, {}, [&](const Critter& merge) { return std::tuple(placeOf(merge), merge.rarity, merge.id); });
	for (std::size_t i = 0; i < exceptions.size(); ++i) {
		if (i >= merges.size() || merges[i].id != exceptions[i]->name())
			exceptions[i]->Fail("Id", "two species in the order of their ids");
		if (exceptions[i]->Has("Range")) merges[i].range = (*exceptions[i])["Range"];
		if (exceptions[i]->Has("Role")) merges[i].role = (*exceptions[i])["Role"];
	}
	critters.insert(critters.end(), merges.begin(), merges.end());

	CheckNames(critters, texts);
	JsonValue list = JsonValue::Array();
	for (const Critter& critter : critters) {
		JsonValue& record = list.Add(Record(critter, tables.at("skills"), texts));
		record["DexNumber"] = list.size();
	}
	JsonValue starters = JsonValue::Array();
	for (const std::string& starter : tables.at("economy")["StarterCharacters"].Parts("value")) starters.Add(starter);
	return Object({{"CharacterInformationList", std::move(list)}, {"StarterCharacters", std::move(starters)}});
}

JsonValue Skills(const Tables& tables) {
	const Table& skills = tables.at("skills");
	JsonValue list = JsonValue::Array();
	for (const Row& row : skills.rows()) list.Add(Skill(row));

	JsonValue preCasts = JsonValue::Array();
	preCasts.Add(Object({{"SkillTrait", "Neutral"}, {"PrecastPrefab", "RingNeutral"}}));
	for (const Row& trait : tables.at("traits").rows())
		preCasts.Add(Object({{"SkillTrait", trait.name()}, {"PrecastPrefab", "Ring" + trait.name()}}));

	return Object({{"SkillInformationList", std::move(list)}, {"PreCasts", std::move(preCasts)},
		{"CustomSkillPools",
			Object({{"TraitSkillPools", CustomPools(skills, "Trait", "Trait", "Traits")},
				{"RoleSkillPools", CustomPools(skills, "Role", "Role", "RoleAvailability")}})}});
}

} // namespace Data
