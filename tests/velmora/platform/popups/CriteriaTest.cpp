#include "kit/OnlineFixture.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"
#include "velmora/platform/popups/rules/criteria/CriteriaCalculator.h"
#include "velmora/platform/popups/rules/criteria/CriteriaFieldFetcherDelegator.h"

using namespace velmora::Popups;

namespace {

class GameFields : public ILiveOpsCriteriaFieldFetcherModule {
public:
	bool CanFetchField(const std::string& name) const override { return name != "unclaimed"; }
	std::string name() const override { return "GameFields"; }
	std::optional<CriteriaField> Fetch(const std::string& name) override {
		return name == "stage" ? std::optional(CriteriaField::Number(12)) : std::nullopt;
	}
	std::optional<std::vector<CriteriaField>> FetchArray(const std::string& name) override {
		if (name == "none") return std::vector<CriteriaField>();
		return std::vector{CriteriaField::Number(4), CriteriaField::Number(9), CriteriaField::Number(2)};
	}
	JsonValue AutoFetch(const std::string&) override { return JsonValue::Parse(R"({"wallet":{"gems":30}})"); }
};

} // namespace

class CriteriaTest : public OnlineFixture {};

TEST_F(CriteriaTest, Expressions) {
	const auto logger = Build()->logger;
	const auto analytics = std::make_shared<PopupOffersAnalyticsHandler>(nullptr);
	const auto fields = std::make_shared<CriteriaFieldFetcherDelegator>(analytics);
	fields->Add(std::make_shared<GameFields>());
	CounterManager counters(folder.path(), logger);
	counters.Count(CounterKind::Action, "7");
	const CriteriaCalculator calculator({fields, counters, "com.example", logger, analytics}, analytics);

	const std::pair<const char*, const char*> cases[] = {
		{"3 $EQ 3.0", "true"},
		{"TRUE $GT false", "true"},
		{"apple $LT Berry", "true"},
		{"1,000 $GEQ 1e3", "true"},
		{"3 $LEQ gold", "false"},
		{"3 $NEQ gold", "true"},
		{"$ $EQ $", "true"},
		{"!event.level $GT 4", "true"},
		{"!event.missing $EQ !event.missing", "false"},
		{"0 $GT !event.missing", "true"},
		{"!counter.days.0.actions.007 $EQ 1", "true"},
		{"!counter.sessions.1.triggers.won $EQ 0", "true"},
		{"!random.percentage $LT 99", "true"},
		{"!system.bundle $EQ com.example", "true"},
		{"~stage $EQ 12", "true"},
		{"~player.wallet.gems $EQ 30", "true"},
		{"$LENGTH *levels $GEQ 3", "true"},
		{"*levels $MAX $EQ 9", "true"},
		{"2 $EQ $MIN *levels", "true"},
		{"*levels $CONTAINS 9", "true"},
		{"*none $NCONTAINS 9", "true"},
		{"*none $MIN $EQ 0", "false"},
		{"true", "should have bool result"},
		{"1 2", "should have just one result operand"},
		{"1 $gt 0", "unknown operator: $gt"},
		{"1 $GT", "binary operator requires at least two operands"},
		{"2 $GT 1 1 $LT 2 $EQ", "right operand should be a field"},
		{"$LENGTH 1", "Lengthoperator requires an list operand"},
		{"1 $CONTAINS 1", "left operand should be a list"},
		{"~unclaimed $EQ 1", "left operand should be a field"},
		{"!counter.days.1.actions $EQ 1", "left operand should be a field"},
	};
	for (const auto& [expression, expected] : cases) {
		std::string outcome;
		try {
			outcome = calculator.Calculate({"won", {{"level", "5"}}}, Split(expression, " ")) ? "true" : "false";
		} catch (const MalformedCriteriaException& failure) {
			outcome = failure.message();
		}
		EXPECT_EQ(outcome, expected) << expression;
	}

	SetPlayerRegion("pt-BR");
	EXPECT_TRUE(calculator.Calculate({"won", {{"seconds", "6,500"}}}, {"!event.seconds", "$LT", "7"}));
	SetPlayerRegion("en-US");
}
