/*
 * Converts the badges, quests and store tables to JSON records. Each public function walks its
 * table once in row order, and the helpers above them interpret the cells that hold more than one
 * value. Malformed cells end in Row::Fail, which throws, so no partial result is returned. Order
 * numbers within a category or section come from a map of counters, which makes the row order in
 * the tables significant.
 */
#include "data/Goals.h"

#include <algorithm>
#include <array>
#include <map>
#include <utility>

#include "data/Formulas.h"
#include "data/Values.h"
#include "velmora/base/text/Text.h"

namespace Data {

namespace {

// The position of a score selects its medal, so this array also limits a badge to four tiers.
constexpr std::array<const char*, 4> Medals{"Bronze", "Silver", "Gold", "Platinum"};

// The game knows more conditions, but counts nothing for them.
constexpr std::array<std::string_view, 5> CountedConditions{"CampaignAreaCondition", "CritterBreedCondition",
	"CritterEvolvedCondition", "DungeonCompletionCondition", "MobKillCondition"};

// What a badge counts. Also sets the picture if the badge refers to something that has one.
JsonValue Condition(const Tables& tables, const Row& badge, std::string& picture) {
	const std::string& kind = badge["Condition"];
	const std::string& value = badge["ConditionValue"];
	if (std::ranges::find(CountedConditions, kind) == CountedConditions.end()) {
		const std::vector<std::string> counted(CountedConditions.begin(), CountedConditions.end());
		badge.Fail("Condition", "one that the game counts: " + Join(counted, ", "));
	}
	JsonValue condition = Object({{"Kind", kind}});
	// Without a value, the condition consists of its kind alone. An area or a dungeon condition
	// cannot do without a target, so those two fail instead.
	if (value.empty()) {
		if (kind == "CampaignAreaCondition") badge.Fail("ConditionValue", "a land, counted from 0");
		if (kind == "DungeonCompletionCondition") badge.Fail("ConditionValue", "a dungeon");
		return condition;
	}
	if (kind == "CampaignAreaCondition") {
		const auto& areas = tables.at("areas").rows();
		// The value is a row index, not a name. With 12 areas it may be 0 to 11, and reordering
		// the areas table changes which one a badge means.
		const int area = badge.Whole("ConditionValue", 0, static_cast<int>(areas.size()) - 1);
		condition["AreaIndex"] = Object({{"Area", area}});
		picture = "island-" + areas[static_cast<std::size_t>(area)].name();
	} else if (kind == "CritterEvolvedCondition") {
		condition["UseSpecificRank"] = true;
		// Ranks 1 to 5 are accepted. Rank 0 is refused.
		condition["SpecificRank"] = badge.Whole("ConditionValue", 1, Formulas::Ranks - 1);
	} else if (kind == "CritterBreedCondition") {
		condition["SpecificCritterId"] = value;
		picture = value;
	} else if (kind == "DungeonCompletionCondition") {
		condition["DungeonId"] = value;
		// Follows two references, from the badge to the dungeon and from there to its boss, whose
		// picture the badge shows. A wrong name in either cell throws with the row that contains
		// it.
		const Row& dungeon = tables.at("dungeons").NamedBy(badge, "ConditionValue");
		picture = tables.at("enemies").NamedBy(dungeon, "boss")["picture"];
	} else {
		// Of the counted conditions, only MobKillCondition gets here, and it takes no value.
		badge.Fail("ConditionValue", "nothing for this condition");
	}
	return condition;
}

// Splits PlayTime_Hard into the type PlayTime and the difficulty Hard. A second underscore would
// make three parts and fail, so neither half may contain one.
JsonValue QuestId(const Row& row) {
	const std::vector<std::string> parts = row.Parts("Id", "_");
	if (parts.size() != 2) row.Fail("Id", "a type and a difficulty such as PlayTime_Hard");
	return Object({{"QuestType", parts[0]}, {"QuestDifficulty", parts[1]}});
}

// Reads specifications and weights, for example "Character:1000:1;Common:50|Rare:14".
JsonValue DraftSpecs(const Row& product) {
	// The cell must not be empty, because Parts would then return an empty list that has no front.
	// Store checks this before the call.
	const std::vector<std::string> parts = product.Parts("RewardDraftSpecs", ";");
	JsonValue specs = Object({{"Rewards", RewardSpecs(product, "RewardDraftSpecs", parts.front())}});
	// The weights after the semicolon are optional.
	if (parts.size() == 1) return specs;
	std::vector<Weight> weights;
	for (const std::string& entry : Split(parts[1], "|")) {
		const std::vector<std::string> pair = Split(entry, ":");
		if (pair.size() != 2) product.Fail("RewardDraftSpecs", "weights such as Common:50");
		weights.push_back({pair[0], ParseNumber(product, "RewardDraftSpecs", pair[1])});
	}
	// The first reward decides what the weights mean. In the example above it is a Character, so
	// Common 50 and Rare 14 become rarity weights. For anything else, the names before the colons
	// are item types.
	if (parts.front().starts_with("Character"))
		specs["CharacterDraftSpecs"]["RarityWeights"] = Weights("Rarity", weights);
	else
		specs["ItemTypeDraftSpecs"]["ItemTypeWeights"] = Weights("ItemType", weights);
	return specs;
}

} // namespace

JsonValue Badges(const Tables& tables) {
	JsonValue list = JsonValue::Array();
	std::map<std::string, int> places; // keyed by category
	for (const Row& row : tables.at("badges").rows()) {
		const std::string key = "badges_" + row.name();
		// This is the default picture, which Condition may replace through its reference
		// parameter. It therefore has to be called before the picture is written to the record.
		std::string picture = "badge-" + row.name();
		JsonValue condition = Condition(tables, row, picture);
		const std::vector<double> scores = row.Numbers("ScoreRequired");
		const std::vector<std::string> rewards = row.Parts("RewardPack");
		// Scores and rewards are paired by position. Scores of 10|50|100 need three reward packs
		// and yield Bronze, Silver and Gold.
		if (scores.size() != rewards.size() || scores.size() > Medals.size())
			row.Fail("RewardPack", "rewards for each of at most four scores");
		JsonValue tiers = JsonValue::Array();
		for (std::size_t i = 0; i < scores.size(); ++i) {
			tiers.Add(Object({{"Tier", Medals[i]}, {"ScoreRequired", ValueOf(scores[i])},
				{"RewardPack", RewardPack(row, "RewardPack", rewards[i])}}));
		}
		// A category that is new to the map starts at 0, so SortOrder counts 0, 1, 2 within each
		// category in the order of the rows.
		list.Add(Object({{"Id", row.name()}, {"NameKey", key + "_name"}, {"DescriptionKey", key + "_description"},
			{"Icon", picture}, {"Tiers", std::move(tiers)}, {"Category", row["Category"]},
			{"SortOrder", places[row["Category"]]++}, {"Condition", std::move(condition)}}));
	}
	return Object({{"BadgeInformationList", std::move(list)}});
}

JsonValue Quests(const Tables& tables) {
	const Formulas formulas(tables.at("economy"));
	JsonValue config = JsonValue::Object();
	for (const char* count : {"EasyQuestsCount", "MediumQuestsCount", "HardQuestsCount"})
		config[count] = ValueOf(formulas.Value(count));
	for (const Row& row : tables.at("quests").rows()) {
		JsonValue rewards = RewardPack(row, "RewardPack", row["RewardPack"]);
		// This row holds only a reward pack and is no quest. It leaves the loop before QuestId,
		// which would demand a type and a difficulty from its Id.
		if (row["list"] == "CompletionRewards") {
			config["CompletionRewards"] = std::move(rewards);
			continue;
		}
		const JsonValue id = QuestId(row);
		config["Quests"].Add(Object({{"Description", "quests_" + row.name() + "_description"},
			{"Type", id["QuestType"]}, {"Difficulty", id["QuestDifficulty"]},
			{"TargetScore", ValueOf(row["TargetScore"])}, {"RewardPack", std::move(rewards)}}));
		// Quests with a list are entered twice, in full under Quests and here by id only. An empty
		// cell is valid and means that the quest is in no special list, while an unknown name
		// fails.
		if (row["list"] == "MustHave")
			config["MustHaveQuests"].Add(id);
		else if (row["list"] == "NewPlayer")
			config["NewPlayerQuests"].Add(id);
		else if (row.Has("list"))
			row.Fail("list", "MustHave, NewPlayer or CompletionRewards");
	}
	return Object({{"dailyQuestsConfig", std::move(config)}});
}

JsonValue Store(const Tables& tables, const Texts& texts) {
	JsonValue products = JsonValue::Array();
	std::map<std::string, int> places; // keyed by section
	for (const Row& row : tables.at("store").rows()) {
		// The record is added first and completed through the reference. DisplayOrderInSection
		// counts from 0 within each section.
		JsonValue& product = products.Add(Object({{"DisplayOrderInSection", places[row["Section"]]++},
			{"Price",
				Object({{"PriceType", row["PriceType"]}, {"Value", ValueOf(row.Number("PriceValue"))},
					{"IsDynamic", row.Has("IsDynamic")}})}}));
		// Take omits empty cells, so these members are present only where the table sets them.
		Take(product, row, "ProductId Section PurchaseLimit ExpirationInSeconds RegeneratesOnExpiration");
		Take(product, row, "FreePurchaseIntervalInSeconds AdsPlacement AdsPurchaseIntervalInSeconds");
		Take(product, row, "MaxAdsPurchasesPerInterval Tags Layout OfferColor");
		if (row.Has("Content")) product["Content"] = RewardPack(row, "Content", row["Content"]);
		if (row.Has("RewardDraftSpecs")) product["RewardDraftSpecs"] = DraftSpecs(row);
		const std::string key = "store_" + row.name();
		product["CustomName"] = key + "_name";
		// The description is stored as a key, and only if its text exists. The tag below is stored
		// as the text itself.
		if (texts.contains(key + "_description")) product["CustomDescription"] = key + "_description";
		if (const auto tag = texts.find(key + "_tag"); tag != texts.end()) product["OfferTagText"] = tag->second;
	}
	JsonValue store = Object({{"products", std::move(products)}});
	const Formulas formulas(tables.at("economy"));
	for (const char* price : {"storeForcedRotationCost", "storeSlotUnlockCost"})
		store[price] = ValueOf(formulas.Value(price));
	return store;
}

} // namespace Data
