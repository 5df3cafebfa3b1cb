#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/json/Json.h"
#include "data/Table.h"

// How cells become members of records.
namespace Data {

JsonValue Object(std::vector<JsonMember> members);

// A number, true or false, or a text.
JsonValue ValueOf(const std::string& cell);
// Whole numbers without a fraction: many members take no others.
JsonValue ValueOf(double number);
// Adds the filled cells of these columns, whose names are divided by blanks, under the columns' names.
void Take(JsonValue& record, const Row& row, std::string_view columns);

// Names a picture that needs no atlas.
JsonValue Picture(const std::string& address);
// A stage of the campaign, in the table as "0-1-2".
JsonValue Stage(const Row& row, std::string_view column);

// What is given for certain: "HardCurrency*5,Character:octopus*1".
JsonValue RewardPack(const Row& row, std::string_view column, const std::string& rewards);
// What may be given: "XpConsumable1:1000:2" are two with a chance of 1000 in a thousand. Besides items there are
// Equipment, Character and Item, which are drawn.
JsonValue RewardSpecs(const Row& row, std::string_view column, std::string_view rewards);

struct Weight {
	JsonValue of;
	double weight = 0;
};
// As {"Rank": 2, "Weight": 30}, without those that never come.
JsonValue Weights(const char* member, const std::vector<Weight>& weights);

} // namespace Data
