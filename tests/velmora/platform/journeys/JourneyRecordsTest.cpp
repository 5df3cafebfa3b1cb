#include "velmora/base/records/Record.h"
#include "velmora/platform/journeys/records/JourneyConfigs.h"
#include "velmora/platform/journeys/records/PlayerJourneys.h"

#include <gtest/gtest.h>

using namespace velmora::PlayerJourney;

TEST(JourneyRecordsTest, AStateIsReadFromWireTextNameOrNumber) {
	using enum JourneyState;
	const std::pair<std::string, JourneyState> cases[] = {{R"("STATE_PART_OF")", PartOf}, {R"("Finished")", Finished},
		{"1", Eligible}, {R"("state_part_of")", Unknown}, {"9", Unknown}, {"null", Unknown}};
	for (const auto& [json, state] : cases)
		EXPECT_EQ(FromJson<PlayerJourneyInstanceState>(R"({"State":)" + json + "}").state, state) << json;
}

TEST(JourneyRecordsTest, ConfigsCarryConditionsRewardsAndDates) {
	const auto configs = FromJson<JourneyConfigs>(R"({"journeyConfigs": [{"endDate": 86400, "steps": [
		{"triggerConditions": [null, {"variable": "level", "targetValue": "5", "comparisonType": "LESS_THAN"}],
		 "counters": [{"counterType": "GLOBAL", "conditions": [{"comparisonType": "CONTAINS"}]}],
		 "rewards": "{\"gems\": {\"amount\": 3}}"},
		{"rewards": "{"}]}]})");
	const JourneyConfig& config = configs.list.at(0);
	EXPECT_FALSE(config.startDateUtc());
	EXPECT_EQ(config.endDateUtc(), DateTime(1970, 1, 2));

	const JourneyStepConfig& step = config.steps.at(0);
	EXPECT_FALSE(step.triggerConditions.at(0));
	EXPECT_EQ(step.triggerConditions.at(1)->ToText(), "Variable=level, TargetValue=5, ComparisonType=LessThan");
	EXPECT_EQ(step.counters.at(0)->counterType, JourneyStepCounterType::Global);
	EXPECT_EQ(step.counters.at(0)->conditions.at(0).comparisonType, JourneyComparisonType::Contains);
	EXPECT_EQ(step.ParseRewards().At("gems").At("amount").AsInteger(), 3);
	EXPECT_EQ(config.steps.at(1).ParseRewards().size(), 0u);
}
