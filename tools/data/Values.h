#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/Table.h"
#include "velmora/base/json/Json.h"

// Converts the cells of tables to members of JSON records.
namespace Data {

JsonValue Object(std::vector<JsonMember> members);

// Returns a number, a boolean or a text.
JsonValue ValueOf(const std::string& cell);
// Integers are written without a fraction, since many members accept nothing else.
JsonValue ValueOf(double number);
// Adds the cells of these columns to the record, under the names of the columns. Empty cells are skipped. The column
// names are separated by spaces.
void Take(JsonValue& record, const Row& row, std::string_view columns);

// A reference to a picture outside an atlas.
JsonValue Picture(const std::string& address);
// Reads a campaign stage, for example "0-1-2".
JsonValue Stage(const Row& row, std::string_view column);

// Reads fixed rewards, for example "HardCurrency*5,Character:octopus*1".
JsonValue RewardPack(const Row& row, std::string_view column, const std::string& rewards);
// Reads random rewards, for example "XpConsumable1:1000:2" for two items with a probability of 1000 per mille.
// Equipment, Character and Item stand for random ones.
JsonValue RewardSpecs(const Row& row, std::string_view column, std::string_view rewards);

struct Weight {
	JsonValue of;
	double weight = 0;
};
// Writes entries such as {"Rank": 2, "Weight": 30}. Entries without a weight are omitted.
JsonValue Weights(const char* member, const std::vector<Weight>& weights);

} // namespace Data
