/*
 * Turns cell texts into JSON values and small records for the functions that build the data set.
 * ValueOf picks the type of a single cell, and the other readers split compact notations and pass
 * the pieces to it. They take the row and column along only to report a malformed entry through
 * Row::Fail.
 */
#include "data/Values.h"

#include <utility>

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace Data {

JsonValue Object(std::vector<JsonMember> members) {
	JsonValue object = JsonValue::Object();
	object.Members() = std::move(members);
	return object;
}

JsonValue ValueOf(const std::string& cell) {
	double number = 0;
	// Numbers are tried first, so a text that parses as a number never stays a text.
	if (TryParse(cell, number)) return ValueOf(number);
	if (cell == "true" || cell == "false") return cell == "true";
	return cell;
}

JsonValue ValueOf(double number) {
	// Comparing with the cut value detects fractions. 5.0 is written as 5, while 2.5 differs from
	// 2 and stays as it is.
	const auto whole = CutToWhole<std::int64_t>(number);
	return static_cast<double>(whole) == number ? JsonValue(whole) : JsonValue(number);
}

void Take(JsonValue& record, const Row& row, std::string_view columns) {
	for (const std::string& column : Split(columns, " ")) {
		// Has throws for a column that the table lacks, so a misspelled name is not mistaken for
		// an empty cell.
		if (row.Has(column)) record[column] = ValueOf(row[column]);
	}
}

JsonValue Picture(const std::string& address) { return Object({{"Sprite", address}, {"SpriteAddressIsGuid", true}}); }

JsonValue Stage(const Row& row, std::string_view column) {
	// 0-1-2 means difficulty 0, area 1 and level 2. An empty cell has no parts and fails.
	const std::vector<std::string> parts = row.Parts(column, "-");
	if (parts.size() != 3) row.Fail(column, "a stage such as 0-1-2");
	return Object({{"Difficulty", ValueOf(parts[0])}, {"Area", ValueOf(parts[1])}, {"Level", ValueOf(parts[2])}});
}

JsonValue RewardPack(const Row& row, std::string_view column, const std::string& rewards) {
	constexpr std::string_view Critter = "Character:";
	JsonValue list = JsonValue::Array();
	for (const std::string& reward : Split(rewards, ",")) {
		const std::vector<std::string> parts = Split(reward, "*");
		if (parts.size() != 2) row.Fail(column, "rewards such as HardCurrency*5");
		// Character:octopus*1 becomes type Character with the id octopus and amount 1. Without the
		// prefix, the whole name is the id of an item.
		const bool isCritter = parts[0].starts_with(Critter);
		list.Add(Object({{"RewardType", isCritter ? "Character" : "Item"},
			{"RewardId", isCritter ? parts[0].substr(Critter.size()) : parts[0]},
			{"RewardAmount", ValueOf(parts[1])}}));
	}
	return Object({{"Rewards", std::move(list)}});
}

JsonValue RewardSpecs(const Row& row, std::string_view column, std::string_view rewards) {
	JsonValue list = JsonValue::Array();
	if (rewards.empty()) return list;
	for (const std::string& reward : Split(rewards, ",")) {
		const std::vector<std::string> parts = Split(reward, ":");
		if (parts.size() != 3) row.Fail(column, "rewards such as XpConsumable1:1000:2");
		// These three words are reward types themselves. Other names become an ItemType under the
		// type Item, so XpConsumable1:1000:2 gives Probability 1000, ItemType XpConsumable1 and
		// Amount 2.
		const bool isDrawn = parts[0] == "Equipment" || parts[0] == "Character" || parts[0] == "Item";
		JsonValue& spec = list.Add(Object({{"Probability", ValueOf(parts[1])}}));
		spec["RewardType"] = isDrawn ? parts[0] : "Item";
		if (!isDrawn) spec["ItemType"] = parts[0];
		spec["Amount"] = ValueOf(parts[2]);
	}
	return list;
}

JsonValue Weights(const char* member, const std::vector<Weight>& weights) {
	JsonValue list = JsonValue::Array();
	for (const Weight& each : weights) {
		// Negative weights are dropped like zero. Fractions are cut, so 14.7 is written as 14.
		if (each.weight > 0) list.Add(Object({{member, each.of}, {"Weight", CutToWhole(each.weight)}}));
	}
	return list;
}

} // namespace Data
