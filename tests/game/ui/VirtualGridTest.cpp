/*
 * Runs virtual grids inside a real engine and checks which cells and headers they present while a
 * test scrolls, resizes or refills them. The fixture instantiates a grid from a template under its
 * viewport, and the test hands it the shared Adapter, which keeps the indices now on show and the
 * updates in order. A test changes the grid, steps whole frames so that delayed work can run, then
 * compares the adapter's sets with the expected ones. Where it checks without a step in between,
 * the change has to take effect within the call.
 */
#include "game/app/GameComponents.h"
#include "game/ui/lists/VirtualCellExtensions.h"
#include "game/ui/lists/VirtualVerticalGridScroll.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/lists/VirtualVerticalGridScrollWithHeaders.h"
#include "kit/Replaced.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/ui/EventSystem.h"
#include "velmora/engine/ui/Input.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Remembers what a grid has it show.
struct Adapter : IVirtualGridWithHeadersHandler {
	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override {
		EXPECT_EQ(container.index, index);
		EXPECT_TRUE(cells.insert(index).second) << index << " was presented twice";
	}
	void OnCellBecameInvisible(int index, VirtualGridCellContainer&) override { cells.erase(index); }
	void OnCellUpdate(int index, VirtualGridCellContainer&) override {
		EXPECT_TRUE(cells.contains(index)) << index << " was updated before it was presented";
		updates.push_back(index);
	}
	void OnHeaderBecameVisible(int group, VirtualGridHeaderContainer&) override { headers.insert(group); }
	void OnHeaderBecameInvisible(int group, VirtualGridHeaderContainer&) override { headers.erase(group); }

	std::set<int> cells;
	std::set<int> headers;
	std::vector<int> updates;
};

// A viewport of 400 x 600 at the screen's lower left corner. Three cells of 100 fit side by side, 20 apart.
class VirtualGridTest : public testing::Test {
protected:
	VirtualGridTest() {
		RegisterEngineComponents();
		RegisterGameComponents();
		Catalogue::Open({"build/content"});
		canvas.Add<Canvas>();
		Object::Make("Events").Add<EventSystem>();
		// With pivot and position at zero, a cell's place in the viewport is also its place on the
		// screen, which the swipes rely on.
		viewport.SetPivot({0, 0});
		viewport.SetSize({400, 600});
		viewport.object().transform().SetWorldPosition({0, 0});
	}

	template<class Grid>
	Grid& MakeGrid(const char* face) {
		return *Templates::Get(face)->Instantiate(&viewport.object()).Find<Grid>();
	}
	template<class Grid = VirtualVerticalGridScrollV2>
	Grid& Show(int count, int delay, const char* face = "VirtualGridFace") {
		auto& grid = MakeGrid<Grid>(face);
		grid.Initialize(adapter, count, {100, 100}, {10, 20}, {10, 10}, delay, VirtualGrid::Motion::Bounce);
		return grid;
	}
	void Step(int frames = 1) {
		while (frames-- > 0) engine.Step(1.0 / 60);
	}
	// Press, move and release each get a frame of their own, so the event system sees three
	// separate states.
	void Swipe(Vector2 from, Vector2 to) {
		input->Press(from);
		Step();
		input->Move(to);
		Step();
		input->Release();
		Step();
	}
	// Gives the lowest and highest index on show and says nothing of gaps between them. At least
	// one cell must be on show.
	std::pair<int, int> shown() const { return {*adapter->cells.begin(), *adapter->cells.rbegin()}; }

	// Declared before the engine, so the replacement is in place when the engine is built and
	// still there when it is destroyed.
	std::shared_ptr<Input> input = Make<Input>();
	Replaced<Input> replaced{input};
	Engine engine;
	Object& canvas = Object::Make("Canvas");
	Rectangle& viewport = Object::Make("Viewport", &canvas).Add<Rectangle>();
	std::shared_ptr<Adapter> adapter = std::make_shared<Adapter>();
};

TEST_F(VirtualGridTest, KeepsContainersOnlyForTheRowsInView) {
	auto& grid = Show(2000, 0);
	Step(2);
	EXPECT_EQ(shown(), std::pair(0, 20));
	EXPECT_EQ(grid.GetCellContainer(4)->containerRect().anchoredPosition(), Vector2(150, -130));

	grid.scrollRect->SetVerticalNormalizedPosition(0);
	Step();
	// Row 667 holds only the last two cells, 1998 and 1999, so seven rows end in 20 cells instead
	// of the 21 at the top.
	EXPECT_EQ(shown(), std::pair(1980, 1999));
	EXPECT_LE(grid.scrollRect->content->object().children().size(), 30u);

	grid.UpdateCellCount(4);
	Step();
	EXPECT_THAT(adapter->cells, ElementsAre(0, 1, 2, 3));
	grid.UpdateCellCount(0);
	EXPECT_TRUE(adapter->cells.empty());
}

TEST_F(VirtualGridTest, CallsBackBeforeItsFirstCellsAndAnnouncesItselfAfterThem) {
	auto& grid = MakeGrid<VirtualVerticalGridScrollV2>("VirtualGridFace");
	std::vector<std::size_t> activeCells;
	const auto count = [&] { activeCells.push_back(grid.GetActiveCells().size()); };
	grid.Initialize(adapter, 4, {100, 100}, {}, {}, 0, VirtualGrid::Motion::None, count);
	grid.onLoadCompleted().Bind(count);
	Step(2);
	EXPECT_THAT(activeCells, ElementsAre(0, 4));
}

TEST_F(VirtualGridTest, FillsAViewportThatGrows) {
	Show(2000, 0);
	Step(2);
	viewport.SetHeight(1800);
	Step(2);
	EXPECT_EQ(shown(), std::pair(0, 50));
}

TEST_F(VirtualGridTest, PresentsOneCellInTurnUnlessAskedForAtOnce) {
	auto& grid = Show(9, 2);
	Step(6);
	EXPECT_THAT(adapter->cells, ElementsAre(0, 1));
	// Cell 8 still waits for its turn, so the refresh presents it; cell 0 is already there, so it
	// is only updated.
	grid.RefreshCell(8);
	grid.RefreshCell(0);
	EXPECT_THAT(adapter->cells, ElementsAre(0, 1, 8));
	EXPECT_THAT(adapter->updates, ElementsAre(0));

	grid.RefreshVisibleCells(UpdateType::Async);
	Step(40);
	EXPECT_EQ(adapter->cells.size(), 9u);
	// Only the three cells already presented get an update, which makes two for cell 0. The other
	// six are presented instead.
	EXPECT_THAT(adapter->updates, testing::UnorderedElementsAre(0, 0, 1, 8));
}

TEST_F(VirtualGridTest, ALongScrollLeavesNoQueueBehind) {
	auto& grid = Show(2000, 1);
	Step();
	for (int jump = 1; jump <= 20; ++jump) grid.scrollRect->SetVerticalNormalizedPosition(1 - jump / 20.0f);
	// The 25 frames suffice for the 20 cells at the bottom only if the rows passed on the way no
	// longer wait.
	Step(25);
	EXPECT_EQ(shown(), std::pair(1980, 1999));
}

TEST_F(VirtualGridTest, ReportsTapsButNoDrags) {
	auto& grid = Show(100, 0);
	std::vector<int> taps;
	grid.onCellTapped().Bind([&](int index) { taps.push_back(index); });
	Step(2);
	// Cell 4 starts at x 150 and 130 below the top, so its centre is at 200 and 600 - 130 - 50 =
	// 420. Moving by 1 is still a tap.
	Swipe({200, 420}, {201, 420});
	VirtualCellExtensions::AsClickable(*grid.GetCellContainer(7))->Invoke();
	grid.GetCellContainer(4)->interactable = false;
	Swipe({200, 420}, {200, 420});
	// Starts on cell 0, but 80 units of movement make it a drag.
	Swipe({80, 500}, {80, 580});
	EXPECT_THAT(taps, ElementsAre(4, 7));
}

TEST_F(VirtualGridTest, AContainerHandsBackItsFormerContentHidden) {
	auto& grid = Show(1, 0);
	Step(2);
	auto& cell = *grid.GetCellContainer(0);
	Object& first = Object::Make("First");
	Rectangle& second = Object::Make("Second").Add<Rectangle>();
	EXPECT_EQ(cell.SetContent(&first, VirtualGrid::Motion::BounceAndFade), nullptr);
	EXPECT_EQ(cell.SetContent(&second.object()), &first);
	EXPECT_FALSE(first.isActive());
	EXPECT_EQ(second.screenArea().size(), Vector2(100, 100));
}

TEST_F(VirtualGridTest, GroupsKeepTheirHeadersAndNumberTheirCellsThrough) {
	auto& grid = MakeGrid<VirtualVerticalGridScrollWithHeaders>("GroupedGridFace");
	grid.Initialize(adapter, {2, 0, 4}, {100, 100}, 40, {10, 10}, {10, 10}, 2, VirtualGrid::Motion::None);
	Step(30);
	EXPECT_THAT(adapter->headers, ElementsAre(0, 1, 2));
	EXPECT_EQ(grid.GetHeaderContainer(2)->containerRect().anchoredPosition().y, -250);
	// Cell 5 is the fourth of group 2, so it opens that group's second row in the first column.
	EXPECT_EQ(grid.GetCellContainer(5)->containerRect().anchoredPosition(), Vector2(30, -430));

	// Far more headers in view than the average height of a group would suggest.
	std::vector<int> counts(10, 0);
	counts.push_back(3000);
	grid.UpdateGroupCounts(counts, UpdateType::Immediate);
	EXPECT_EQ(adapter->headers.size(), 11u);
	// The ten empty groups take no cell numbers, so cell 0 belongs to group 10.
	EXPECT_EQ(shown(), std::pair(0, 8));
}

TEST_F(VirtualGridTest, TheLaidOutGridParksWhatLiesBeyondItsCount) {
	auto& grid = Show<VirtualVerticalGridScroll>(6, 0, "LaidOutGridFace");
	grid.UpdateCellCount(60);
	Step(2);
	EXPECT_EQ(shown(), std::pair(0, 14));
	grid.scrollRect->SetVerticalNormalizedPosition(0);
	Step();
	EXPECT_EQ(shown(), std::pair(45, 59));
	grid.UpdateCellCount(2);
	Step(2);
	EXPECT_THAT(adapter->cells, ElementsAre(0, 1));
	// The container outlives its cell and is only disabled.
	EXPECT_TRUE(grid.GetCellContainer(2)->disabled());
}

} // namespace
