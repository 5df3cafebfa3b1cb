/*
 * Builds the records for game-wide rules such as the economy, skill slots, stats and equipment.
 * Some functions copy table rows almost unchanged, while others expand a few coefficients into
 * full lists by running Formulas over ranks, levels, stages or upgrades. The economy table serves
 * several of them at once, and its record column tells which rows belong to the economy record and
 * which describe equipment effects. Slots is shared by the icons and shapes of equipment sets.
 */
#include "data/Rules.h"

#include <array>
#include <utility>

#include "data/Formulas.h"
#include "data/Values.h"
#include "velmora/base/text/Text.h"

namespace Data {

namespace {

// Both limits are inclusive in RelicValues, so there are 16 main values and 5 secondary values for
// each rank.
constexpr int RelicUpgrades = 15;
constexpr int SmallEffectSteps = 4;

struct Slot {
	const char* type;
	const char* icon; // the member in a set's icons
};

// The order here is the order of the entries in shapeData.
constexpr std::array<Slot, 6> Slots{
	{{"Weapon", "weaponIconAddress"}, {"HeadWear", "headWearIconAddress"}, {"Accessory", "accessoryIconAddress"},
		{"Collar", "collarIconAddress"}, {"Armor", "armorIconAddress"}, {"Boot", "bootsIconAddress"}}};

// Reads a number, a list ("20|50|120") or a map ("TamingCharm:10|DungeonTicket1:3").
JsonValue Constant(const Row& row) {
	const std::vector<std::string> parts = row.Parts("value");
	if (parts.size() == 1) return ValueOf(parts.front());
	// One colon anywhere makes the whole cell a map, and each part is then checked against that. A
	// mixed cell such as 20|Gold:5 fails at its first part.
	const bool isMap = row["value"].contains(':');
	JsonValue value;
	for (const std::string& part : parts) {
		const std::size_t colon = part.find(':');
		if ((colon != std::string::npos) != isMap) row.Fail("value", "names for all numbers or for none");
		if (isMap)
			value[part.substr(0, colon)] = ValueOf(part.substr(colon + 1));
		else
			value.Add(ValueOf(part));
	}
	return value;
}

// Makes one list for each rank, indexed by level. Rank 0 ends at level 9 and so gets nine entries,
// for levels 0 to 8.
JsonValue XpCurves(const Formulas& formulas) {
	JsonValue curves = JsonValue::Array();
	for (int rank = 0; rank < Formulas::Ranks; ++rank) {
		JsonValue levels = JsonValue::Array();
		// The last level cannot be left.
		for (int level = 0; level < formulas.HighestLevel(rank); ++level) levels.Add(formulas.XpToLeave(rank, level));
		curves.Add(Object({{"XPRequiredToLevelUpByLevel", std::move(levels)}}));
	}
	return curves;
}

// Writes 4 * 84 = 336 rows, with all stages of one difficulty together. The waves parameter is the
// name of an economy row, which holds how many waves the coins are worth.
JsonValue CoinsByStage(const Formulas& formulas, std::string_view waves) {
	JsonValue rows = JsonValue::Array();
	for (int difficulty = 0; difficulty < Formulas::Difficulties; ++difficulty) {
		for (int stage = 0; stage < Formulas::Stages; ++stage) {
			// Splits the running stage number into an area and a level. Stage 25 is area 3, level
			// 4, as 25 = 3 * 7 + 4.
			rows.Add(Object({{"Difficulty", difficulty}, {"Area", stage / Formulas::LevelsPerArea},
				{"Level", stage % Formulas::LevelsPerArea},
				{"Coins", formulas.CoinsOfWaves(stage, difficulty, formulas.Value(waves))}}));
		}
	}
	return rows;
}

// The cost of consumables and the experience that they give.
JsonValue Consumables(const Table& economy) {
	// The two rows are maps with the same names as keys. They are joined by name, so their order
	// may differ.
	const JsonValue costs = Constant(economy["ConsumableCosts.Cost"]);
	const JsonValue gains = Constant(economy["ConsumableCosts.XpGain"]);
	JsonValue rows = JsonValue::Array();
	for (const JsonMember& cost : costs.members()) {
		const JsonValue* gain = gains.Find(cost.name);
		// Every consumable with a cost needs an experience entry. The error names the one that
		// lacks it.
		if (!gain) economy["ConsumableCosts.XpGain"].Fail("value", cost.name);
		rows.Add(Object({{"Consumable", cost.name}, {"Cost", cost.value}, {"XpGain", *gain}}));
	}
	return rows;
}

} // namespace

JsonValue Economy(const Tables& tables) {
	const Table& economy = tables.at("economy");
	const Formulas formulas(economy);
	JsonValue record = JsonValue::Object();
	for (const Row& row : economy.rows()) {
		// The ConsumableCosts rows are left out because Consumables merges them into a single list
		// below. Other rows are copied under their own names.
		const bool isOwn = row["record"] == "EconomyRepository" && !row.name().starts_with("ConsumableCosts.");
		if (isOwn) record[row.name()] = Constant(row);
	}
	record["XpCurvesByRank"] = XpCurves(formulas);
	record["CoinsPerAreaAndLevel"] = CoinsByStage(formulas, "farmChestWaves");
	record["CoinsPerBoss"] = CoinsByStage(formulas, "bossChestWaves");
	record["ConsumableCosts"] = Consumables(economy);
	return record;
}

JsonValue SkillSlots(const Tables& tables) {
	const Table& economy = tables.at("economy");
	// Types and levels are two parallel lists. If levelAvailable is shorter than Type,
	// Formulas::Value fails at the first slot without a level.
	const std::vector<std::string> types = economy["Type"].Parts("value");
	const Formulas formulas(economy);
	JsonValue slots = JsonValue::Array();
	for (std::size_t i = 0; i < types.size(); ++i) {
		slots.Add(Object({{"slot", i}, {"Type", types[i]},
			{"levelAvailable", ValueOf(formulas.Value("levelAvailable", static_cast<int>(i)))}}));
	}
	return Object({{"SkillSlotsList", std::move(slots)}});
}

JsonValue Affinities(const Tables& tables) {
	JsonValue list = JsonValue::Array();
	for (const Row& row : tables.at("traits").rows())
		Take(list.Add(JsonValue::Object()), row, "Trait StrongAgainst WeakAgainst");
	return Object({{"AffinitySystemList", std::move(list)}});
}

JsonValue SkillStats(const Tables& tables) {
	JsonValue list = JsonValue::Array();
	for (const Row& row : tables.at("stats").rows()) {
		Take(list.Add(JsonValue::Object()), row,
			"Stat MaxValue CustomValue DefaultValue RandomBuffOdds RandomDebuffOdds");
	}
	return Object({{"SkillStatsList", std::move(list)}});
}

JsonValue RelicValues(const Tables& tables) {
	const Formulas formulas(tables.at("economy"));
	JsonValue list = JsonValue::Array();
	for (const Row& effect : tables.at("economy").rows()) {
		// Equipment effects share the economy table with the constants, and only the rows marked
		// relic have a value that RelicValue can read.
		if (effect["record"] != "relic") continue;
		for (int rank = 0; rank < Formulas::Ranks; ++rank) {
			// Each effect yields six entries, one for each rank. Within an entry, the position in
			// a list is the number of upgrades.
			JsonValue& values = list.Add(Object({{"Effect", effect.name()}, {"rank", rank}}));
			for (int upgrades = 0; upgrades <= RelicUpgrades; ++upgrades)
				values["mainStats"].Add(formulas.RelicValue(effect, rank, upgrades, false));
			for (int steps = 0; steps <= SmallEffectSteps; ++steps)
				values["subStats"].Add(formulas.RelicValue(effect, rank, steps, true));
		}
	}
	return Object({{"CharacterItemBalanceList", std::move(list)}});
}

JsonValue RelicSets(const Tables& tables) {
	JsonValue sets = JsonValue::Array();
	JsonValue icons = JsonValue::Array();
	for (const Row& row : tables.at("equipment").rows()) {
		Take(sets.Add(JsonValue::Object()), row, "setEffect setName setColor neededAmount setValueChange");
		// Picture addresses are in lower case, whatever the spelling in the table. The Weapon of a
		// set named Abc has the address relic-abc-weapon.
		const std::string name = ToLower(row.name());
		JsonValue& icon = icons.Add(Object({{"setEffect", row.name()}, {"setIconAddress", Picture("set-" + name)}}));
		for (const Slot& slot : Slots) icon[slot.icon] = Picture("relic-" + name + "-" + ToLower(slot.type));
	}
	JsonValue shapes = JsonValue::Array();
	for (const Slot& slot : Slots) {
		// The lower-case type also forms the text key, such as boot_equipment_name.
		const std::string name = ToLower(slot.type);
		shapes.Add(Object({{"equipmentType", slot.type}, {"shapeSpriteAddress", Picture("icon-equip_" + name)},
			{"name", name + "_equipment_name"}}));
	}
	return Object({{"sets", std::move(sets)}, {"shapeData", std::move(shapes)}, {"equipmentIcons", std::move(icons)}});
}

// Passes on the raw coefficients that Formulas::Growth uses. A change to that formula does not
// show up in this record.
JsonValue Growth(const Tables& tables) {
	const Formulas formulas(tables.at("economy"));
	JsonValue rows = JsonValue::Array();
	for (int rank = 0; rank < Formulas::Ranks; ++rank) {
		rows.Add(Object({{"rank", rank}, {"coefA", formulas.Value("coefA", rank)},
			{"coefB", formulas.Value("coefB", rank)}, {"coefC", formulas.Value("coefC", rank)}}));
	}
	return Object({{"statsMultiplierData", std::move(rows)}});
}

JsonValue StatIcons(const Tables& tables) {
	JsonValue list = JsonValue::Array();
	for (const Row& row : tables.at("stats").rows()) {
		// The icon cell acts only as a switch. The address is made from the name of the row, not
		// from the content of the cell.
		if (!row.Has("icon")) continue;
		JsonValue& stat = list.Add(Object(
			{{"name", row.name()}, {"stat", row.name()}, {"statIconAddress", Picture("stat-" + ToLower(row.name()))}}));
		if (row.Has("effect")) stat["onGoingVFXPrefab"] = row["effect"];
	}
	return Object({{"statsVisualData", std::move(list)}});
}

} // namespace Data
