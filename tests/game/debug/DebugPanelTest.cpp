#include "game/debug/DebugPanel.h"

#include "game/app/GameComponents.h"
#include "game/debug/DebugOption.h"
#include "game/debug/DebugRow.h"
#include "game/rules/Rarity.h"
#include "kit/RecordingLog.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"

#include <gtest/gtest.h>

namespace {

struct Options : IDebugContainer {
	std::string text = "rat";
	std::int8_t number = 3;
	bool isOn = false;
	Rarity rarity = Rarity::Rare;
	int runs = 0;

	const char* name() const override { return "Options"; }
	std::vector<DebugOption> GetOptions() override {
		return {DebugOption::Value("Values", "Text", text), DebugOption::Value("Values", "Number", number),
			DebugOption::Value("Values", "Switch", isOn), DebugOption::Value("Values", "Rarity", rarity),
			DebugOption::Action("", "Run", [this] { ++runs; })};
	}
};

} // namespace

TEST(DebugPanel, EditsValuesAndKeepsPinnedOptionsOnTheScreen) {
	Catalogue::Open({"build/content"});
	RegisterEngineComponents();
	RegisterGameComponents();
	RecordingLog log;
	Engine engine;
	const auto options = std::make_shared<Options>();
	DebugPanel& panel = DebugPanel::Initialize();
	panel.Add(options);
	const auto rows = [&panel] { return panel.object().FindAllInChildren<DebugRow>(); };
	EXPECT_TRUE(rows().empty());

	panel.object().FindInChildren<Button>()->Invoke();
	ASSERT_EQ(rows().size(), 5u);
	EXPECT_EQ(rows()[0]->text->text(), "rat");
	rows()[0]->text->SetText("chicken");
	rows()[1]->text->SetText("300"); // too large
	rows()[2]->onOff->SetOn(true);
	EXPECT_EQ(rows()[3]->choice->value(), 3);
	rows()[3]->choice->Choose(5);
	EXPECT_EQ(options->text, "chicken");
	EXPECT_EQ(options->number, 3);
	EXPECT_TRUE(options->isOn);
	EXPECT_EQ(options->rarity, Rarity::Legendary);

	rows()[4]->pin->SetOn(true);
	panel.Hide();
	ASSERT_EQ(rows().size(), 1u);
	rows()[0]->action->Invoke();
	EXPECT_EQ(options->runs, 1);
	rows()[0]->pin->SetOn(false);
	EXPECT_TRUE(rows().empty());

	panel.object().Destroy();
	EXPECT_FALSE(DebugPanel::Instance());
	EXPECT_FALSE(log.Has(LogKind::Exception) || log.Has(LogKind::Error));
}
