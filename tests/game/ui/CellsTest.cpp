/*
 * Shows single widgets on a panel of a running test player and checks what they display. Show
 * creates a widget by its address, the test hands it a record or values, and Wait lets animations
 * run before the result is read from named child objects. The same steps cover cells, bars, the
 * radar chart and its mesh, quest progress and scrolling lists.
 */
#include "game/quests/screens/QuestCellView.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/cells/XpView.h"
#include "game/ui/charts/RadarChart.h"
#include "game/ui/lists/GridExamples.h"
#include "game/ui/lists/VirtualScrollSetupHelper.h"
#include "kit/TestPlayer.h"

#include <gmock/gmock.h>

namespace {

// Widgets on a panel of their own, over the real game.
class CellsTest : public testing::Test {
protected:
	template<class T>
	T& Show(const char* address, Vector2 position = {}) {
		Object& made = player.Show(address);
		made.transform().rectangle()->SetAnchoredPosition(position);
		return *made.Find<T>();
	}
	// The named part must exist in the widget, hidden or not, since the result of the search is
	// used directly.
	static bool Shows(const Component& cell, const char* part) { return cell.object().FindNamed(part)->isActive(); }

	TestPlayer player{PreparedSave::AfterLessons};
};

TEST_F(CellsTest, AnImageCellShowsOnlyWhatItsRecordHas) {
	auto& cell = Show<AdvancedImageCell>("AdvancedImageCell");
	int presses = 0;
	cell.onPress().Bind([&](const auto&) { ++presses; });
	// Text of blanks alone counts as no text, so the left part stays hidden.
	cell.Setup(
		{.bottomLeftText = "   ", .bottomRightText = "12.5K", .starsText = "3", .rank = 2, .enableInteraction = true});
	EXPECT_FALSE(Shows(cell, "Left"));
	EXPECT_TRUE(Shows(cell, "Right"));
	EXPECT_FALSE(Shows(cell, "Star4"));
	EXPECT_TRUE(Shows(cell, "Star5"));
	player.Tap("AdvancedImageCell");
	EXPECT_EQ(presses, 1);

	// An empty record clears what the last one set: the rank disappears and presses are no longer
	// reported.
	cell.Setup({});
	EXPECT_FALSE(Shows(cell, "Rank"));
	player.Tap("AdvancedImageCell");
	EXPECT_EQ(presses, 1);
}

TEST_F(CellsTest, AnExperienceBarSetAtOnceStaysSo) {
	auto& bar = Show<XpView>("XpView");
	const Image& fill = *bar.object().FindNamed("Fill")->Find<Image>();
	// Nothing is needed for the next level here, so the bar must show 0 rather than divide by it.
	bar.SetXpValue(5, 0, false);
	EXPECT_EQ(fill.fillAmount(), 0);
	// The fourth argument fills the bar to 1 instead of 30/40 = 0.75, and the animated call after
	// it must not pull it back.
	bar.SetXpValue(30, 40, false, true);
	bar.SetXpValue(30, 40, true);
	player.Wait(1);
	EXPECT_EQ(fill.fillAmount(), 1);
}

TEST_F(CellsTest, ARadarChartEasesToClampedValues) {
	auto& chart = Show<RadarChart>("RadarChart");
	const auto& graph = *chart.object().FindNamed("Values")->Find<RadarChartGraphic>();
	chart.UpdateCharts({{1.2f, 0.5f, -1}});
	player.Wait(0.2);
	// Shortly after the update the corner is still on its way, which shows that the chart eases
	// rather than jumps.
	EXPECT_THAT(graph.Corners()[0].y, testing::AllOf(testing::Gt(50), testing::Lt(200)));
	player.Wait(1);
	// The full radius is 200. The value 1.2 is cut to 1 and gives 200, 0.5 gives 100, and -1 is
	// raised to a small minimum that gives 10.
	EXPECT_NEAR(graph.Corners()[0].y, 200, 0.01);
	EXPECT_NEAR(graph.Corners()[1].length(), 100, 0.01);
	EXPECT_NEAR(graph.Corners()[2].length(), 10, 0.01);

	chart.UpdateCharts({{0.9f, 0.5f, 0.7f, 0.3f, 0.6f}});
	Show<AdvancedImageCell>("AdvancedImageCell", {-200, 400}).Setup({.bottomRightText = "12.5K", .starsText = "3"});
	Show<AdvancedImageCell>("AdvancedImageCell", {0, 400}).Setup({.rank = 3});
	Show<AdvancedImageCell>("ConsumableCell", {200, 400}).SetCollectable(true, false);
	Show<XpView>("XpView", {0, -300}).SetXpValue(30, 40, false);
	// Lets the chart come to rest before the picture is taken.
	player.Wait(1);
	player.Picture("cells");
}

TEST_F(CellsTest, ARadarPolygonIsAFanOfWedges) {
	const auto& graph = *Show<RadarChart>("RadarChart").object().FindNamed("Values")->Find<RadarChartGraphic>();
	graph.object().FindInParents<RadarChart>()->UpdateCharts({RadarChart::Values(5, 0.5f)});
	player.Wait(1);
	const RadarMesh mesh = graph.BuildMesh();
	// One centre and two vertices for each of the five corners make 11. A corner is doubled
	// because two wedges meet there, which is why vertices 10 and 1 share a position.
	ASSERT_EQ(mesh.vertices.size(), 11u);
	ASSERT_EQ(mesh.triangles.size(), 5u);
	EXPECT_THAT(mesh.triangles.front(), testing::ElementsAre(0, 10, 9));
	EXPECT_EQ(mesh.vertices[10].position, mesh.vertices[1].position);
	// The cosine of 108 degrees is about -0.309, so the expected factor is about -0.155.
	EXPECT_NEAR(mesh.vertices[1].thicknessFactor, -0.309 * 0.5, 0.001); // a pentagon's angle is 108 degrees
}

TEST_F(CellsTest, AQuestShowsItsScoreWithinItsTarget) {
	using enum QuestCellView::ScoreType;
	auto& cell = Show<QuestCellView>("QuestCellView");
	const Label& text = *cell.object().FindNamed("Progress")->FindInChildren<Label>();
	const struct {
		std::int64_t score, target;
		QuestCellView::ScoreType type;
		// A score above its target is shown as the target. Times show minutes and seconds within
		// the hour: 3725 seconds is 1:02:05, shown as 02:05. The last pair differs by one at a
		// size where a float would make both equal, and the quest must not become collectable.
		const char* shown;
	} cases[] = {{7, 5, Numeric, "5/5"}, {3725, 7500, Time, "02:05/05:00"},
		{100'000'000, 100'000'001, Numeric, "100000000/100000001"}};
	for (const auto& [score, target, type, shown] : cases) {
		cell.UpdateCell("label_go", nullptr, 1, score, target, type, false, false);
		EXPECT_EQ(text.text(), shown);
		EXPECT_EQ(cell.collectable(), score >= target) << shown;
	}
}

TEST_F(CellsTest, TheGridExamplesFillThemselves) {
	for (const auto& [example, text] :
		{std::pair{"SimpleVirtualGridExample", "Item 0"}, {"VirtualScrollWithHeadersExample", "<b>─── A ───</b>"}}) {
		auto& grid = Show<VirtualGrid>(example);
		player.Wait(1);
		EXPECT_EQ(grid.object().FindInChildren<Label>()->text(), text);
	}
}

TEST_F(CellsTest, TheSetupHelperCompletesABareScrollView) {
	Object& list = Object::Make("List", &player.Show("ScrollFace"));
	// The size is set before the helper is added, as the viewport it creates has to match the
	// list's 300 by 500.
	list.Add<Rectangle>().SetSize({300, 500});
	const auto& scroll = list.Add<ScrollView>();
	list.Add<VirtualScrollSetupHelper>();
	ASSERT_TRUE(scroll.content);
	EXPECT_EQ(scroll.viewport()->object().name(), "Viewport");
	EXPECT_EQ(scroll.viewport()->size(), Vector2(300, 500));
}

} // namespace
