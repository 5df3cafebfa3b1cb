/*
 * Checks the placing of rectangles by anchors and pivots, and the layout by rows, columns, grids,
 * content sizes and ratios. Plain geometry follows a change at once, while groups lay out their
 * children during an engine step or a call of SettleNow. Many expectations are texts made by Seen,
 * in whole units within the parent. The last test changes random trees and compares the result
 * with a complete new layout.
 */
#include "velmora/engine/Engine.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/ui/Column.h"
#include "velmora/engine/ui/ContentSize.h"
#include "velmora/engine/ui/Grid.h"
#include "velmora/engine/ui/Ratio.h"
#include "velmora/engine/ui/Row.h"
#include "velmora/engine/ui/SizeHint.h"

#include <gtest/gtest.h>
#include <random>

namespace {

// Wishes room as a text does: 10 for each letter, in lines of 20.
class Writing : public Component, public IMeasurable {
public:
	int letters = 0;

	void Write(int count) {
		letters = count;
		// Without this the groups above would keep the old measure. The rectangle must already be
		// on the object, which is why Text adds it first.
		object().transform().rectangle()->InvalidateMeasure();
	}
	float PreferredWidth() override { return static_cast<float>(letters) * 10; }
	float PreferredHeight(float width) override {
		// Ten letters in a width of 50 need ceil(100 / 50) = 2 lines, so 40. A width of 0 or less
		// gives 0 and avoids the division; no letters give 0 too.
		return width <= 0 ? 0 : std::ceil(static_cast<float>(letters) * 10 / width) * 20;
	}
};

class LayoutTest : public testing::Test {
protected:
	Rectangle& Add(Object* parent, Vector2 size = {}, const char* name = "Box") {
		auto& rectangle = Object::Make(name, parent).Add<Rectangle>();
		rectangle.SetSize(size);
		return rectangle;
	}
	static Rectangle& Text(Object& parent, int letters) {
		auto& rectangle = Object::Make("Text", &parent).Add<Rectangle>();
		rectangle.object().Add<Writing>().Write(letters);
		return rectangle;
	}
	// Left, top, width and height within the parent.
	static std::string Seen(const Rectangle& rectangle) {
		// The area is relative to the rectangle's own pivot and the position to the parent's, with
		// y upwards, so the top is turned around to count down from the parent's upper edge. A box
		// 50 wide in the middle of a parent 300 wide gets 0 - 25 + 150 = 125 as its left. The
		// parent has to exist and carry a rectangle.
		const Rect area = rectangle.area();
		const auto* parent = rectangle.object().parent()->transform().rectangle();
		const Vector3 position = rectangle.object().transform().position();
		return std::to_string(std::lround(position.x + area.left - parent->area().left)) + " " +
			std::to_string(std::lround(parent->area().top() - position.y - area.top())) + " " +
			std::to_string(std::lround(area.width)) + " " + std::to_string(std::lround(area.height));
	}

	Engine engine;
};

TEST_F(LayoutTest, RectanglesFollowTheirParentAtOnce) {
	auto& parent = Add(nullptr, {400, 200});
	parent.object().transform().SetPosition({1000, 500});
	auto& child = Add(&parent.object());
	child.SetAnchors({0, 0}, {1, 1});
	child.SetInsets({10, 20}, {-30, -40});
	EXPECT_EQ(child.size(), (Vector2{360, 140}));
	// This is the child's middle. From the parent's left edge at 800, the inset of 10 and half of
	// 360 lead to 990; from its lower edge at 400, 20 and half of 140 lead to 490.
	EXPECT_EQ(child.object().transform().worldPosition(), Vector3(1000 - 200 + 10 + 180, 500 - 100 + 20 + 70));

	parent.SetWidth(600);
	EXPECT_EQ(child.width(), 560);
	child.SetWidth(100);
	EXPECT_EQ(child.width(), 100);
	// The size is kept as the difference to the span of the anchors: 100 - 600 = -500 and 140 -
	// 200 = -60.
	EXPECT_EQ(child.sizeBeyondAnchors(), (Vector2{-500, -60}));

	// The pivot stays where it is; what hangs on the rectangle moves with it.
	auto& card = Add(&parent.object(), {20, 20});
	auto& corner = Add(&card.object(), {10, 10});
	corner.SetAnchors({0, 0});
	EXPECT_EQ(corner.object().transform().worldPosition(), Vector3(990, 490));
	// The card's lower left corner moves onto the pivot, so its area shifts by 10 both ways and
	// takes the small rectangle along, from (990, 490) to (1000, 500).
	card.SetPivot({0, 0});
	EXPECT_EQ(card.object().transform().worldPosition(), Vector3(1000, 500));
	EXPECT_EQ(corner.object().transform().worldPosition(), Vector3(1000, 500));

	child.Stretch();
	EXPECT_EQ(child.screenArea(), parent.screenArea());
}

TEST_F(LayoutTest, PositionsCanBeSetInEveryWay) {
	auto& parent = Add(nullptr, {400, 200});
	auto& child = Add(&parent.object(), {100, 100});
	child.SetAnchors({1, 1});
	child.SetAnchoredPosition({-10, -20});
	// The anchor is the parent's upper right corner, at (200, 100) from its middle; less 10 and 20
	// this is (190, 80).
	EXPECT_EQ(child.object().transform().position(), Vector3(190, 80));
	child.object().transform().SetWorldPosition({50, 60, 7});
	EXPECT_EQ(child.anchoredPosition(), (Vector2{-150, -40}));
	parent.SetSize({500, 200});
	// The offset of -150 stays while the anchor moves out to 250, so x becomes 100.
	EXPECT_EQ(child.object().transform().position(), Vector3(100, 60, 7));

	// Another parent: the place on the screen stays, or the place by the anchors.
	auto& other = Add(nullptr, {1000, 1000});
	child.object().SetParent(&other.object());
	EXPECT_EQ(child.object().transform().worldPosition(), Vector3(100, 60, 7));
	child.object().SetParent(&parent.object());
	const Vector2 anchored = child.anchoredPosition();
	child.object().SetParent(&other.object(), false);
	EXPECT_EQ(child.anchoredPosition(), anchored);

	// Below scale 0 no place of the screen can be reached.
	other.object().transform().SetScale(0);
	child.object().transform().SetWorldPosition({1, 2});
	EXPECT_EQ(child.anchoredPosition(), anchored);
	Vector2 own;
	EXPECT_FALSE(child.FromScreen({0, 0}, own));
	EXPECT_FALSE(child.ContainsScreenPoint({0, 0}));
}

TEST_F(LayoutTest, ATurnedRectangleContainsWhatItCovers) {
	auto& card = Add(nullptr, {200, 20});
	card.object().transform().SetPosition({500, 500});
	// The card reaches 100 to each side and 10 up and down, so a point 90 to the right is inside
	// only until the card is turned upright.
	EXPECT_TRUE(card.ContainsScreenPoint({590, 500}));
	card.object().transform().SetAngles({0, 0, 90});
	EXPECT_FALSE(card.ContainsScreenPoint({590, 500}));
	EXPECT_TRUE(card.ContainsScreenPoint({500, 590}));
	// Seen from behind it is still there, and far away it is no smaller.
	card.object().transform().SetAngles({0, 180, 0});
	card.object().transform().SetPosition({500, 500, 4000});
	EXPECT_TRUE(card.ContainsScreenPoint({590, 500}));
	EXPECT_EQ(std::lround(card.screenArea().width), 200);
}

TEST_F(LayoutTest, TemplatesPlaceByTheAnchors) {
	ComponentTypes::Add<Rectangle>("Rectangle");
	const auto panel = Template::Read(R"(
		<Object name="Panel">
			<Rectangle size="400 200"/>
			<Object name="Close" position="-10 -10"> <Rectangle anchors="1 1" size="50"/> </Object>
		</Object>)",
		"Panel.xml", nullptr);
	EXPECT_EQ(panel->root().transform().rectangle()->width(), 400);
	Object& living = panel->Instantiate();
	EXPECT_EQ(living.FindNamed("Close")->transform().position(), Vector3(190, 90));
	living.transform().rectangle()->SetWidth(600);
	// The right edge of the widened panel lies 300 from its middle, so 300 - 10 = 290; the copy
	// takes over the new width.
	EXPECT_EQ(living.Copy().FindNamed("Close")->transform().position(), Vector3(290, 90));
}

TEST_F(LayoutTest, RowsAndColumnsShareTheirRoom) {
	auto& bar = Add(nullptr, {300, 100});
	auto& row = bar.object().Add<Row>();
	row.padding = {10, 10, 0, 0};
	row.spacing = 5;
	row.alignment = Alignment::Middle;
	auto& icon = Add(&bar.object(), {50, 40});
	auto& text = Text(bar.object(), 10);
	engine.Step(0);
	// Of the 280 between the paddings, 50 + 5 + 100 are used. Half of the remaining 125 goes
	// before the icon: 10 + 62.5 = 72.5, rounded to 73. The text begins at 127.5, rounded to 128.
	EXPECT_EQ(Seen(icon), "73 30 50 40");
	EXPECT_EQ(Seen(text), "128 40 100 20");

	// Short of room, the text gives way and wraps; the icon does not.
	bar.SetWidth(125);
	engine.Step(0);
	EXPECT_EQ(Seen(icon), "10 30 50 40");
	// The room is now 105. Icon and spacing leave 50, so 100 units of writing take two lines.
	EXPECT_EQ(Seen(text), "65 30 50 40");
	auto& element = text.object().Add<SizeHint>();
	element.SetMinimum({70, -1});
	bar.SettleNow();
	EXPECT_EQ(text.width(), 70);

	bar.SetWidth(300);
	row.shareRoom = row.fillBreadth = true;
	// The fields of a row are plain values that tell nobody of a change, so a new layout is asked
	// for by hand.
	row.InvalidateMeasure();
	bar.SettleNow();
	// The 125 spare units are split evenly, which gives 50 + 62.5 and 100 + 62.5, both rounded up.
	EXPECT_EQ(Seen(icon), "10 0 113 100");
	EXPECT_EQ(Seen(text), "128 0 163 100");
}

TEST_F(LayoutTest, ScaleCountsOnlyWhenAGroupSaysSo) {
	auto& bar = Add(nullptr, {300, 100});
	auto& row = bar.object().Add<Row>();
	auto& first = Add(&bar.object(), {100, 100});
	auto& second = Add(&bar.object(), {100, 100});
	first.object().transform().SetScale(0.5f);
	engine.Step(0);
	EXPECT_EQ(Seen(second), "100 0 100 100");
	row.scaleCounts = true;
	first.object().transform().SetScale(0.25f);
	engine.Step(0);
	EXPECT_EQ(Seen(second), "25 0 100 100");
}

TEST_F(LayoutTest, GridsFillRowByRow) {
	auto& bag = Add(nullptr, {250, 0});
	auto& grid = bag.object().Add<Grid>();
	grid.cell = {100, 50};
	grid.spacing = {10, 5};
	grid.columns = 2;
	bag.object().Add<ContentSize>().width = false;
	Add(&bag.object());
	Add(&bag.object());
	auto& third = Add(&bag.object());
	engine.Step(0);
	// Three children in two columns make two rows: 50 + 5 + 50 = 105. The width stays at 250,
	// since the content decides the height alone.
	EXPECT_EQ(bag.size(), (Vector2{250, 105}));
	EXPECT_EQ(Seen(third), "0 55 100 50");
}

TEST_F(LayoutTest, ChildrenThatLeaveMakeRoomInTheSameFrame) {
	auto& list = Add(nullptr);
	list.object().Add<Column>();
	list.object().Add<ContentSize>();
	auto& first = Add(&list.object(), {100, 10});
	auto& second = Add(&list.object(), {100, 20});
	auto& third = Add(&list.object(), {100, 40});
	list.SettleNow();
	EXPECT_EQ(list.height(), 70);
	first.object().SetActive(false);
	second.object().Destroy();
	list.SettleNow();
	EXPECT_EQ(list.height(), 40);
	first.object().SetActive(true);
	third.object().SetFirst();
	engine.Step(0);
	EXPECT_EQ(Seen(first), "0 40 100 10");

	// A move stays until the group has a reason to lay out again.
	first.SetAnchoredPosition({77, 0});
	engine.Step(0);
	EXPECT_EQ(first.anchoredPosition().x, 77);
	third.SetHeight(50);
	engine.Step(0);
	EXPECT_EQ(Seen(first), "0 50 100 10");
}

TEST_F(LayoutTest, AnInactiveTreeCanBeSettled) {
	auto& tip = Add(nullptr);
	tip.object().SetActive(false);
	tip.object().Add<Column>();
	tip.object().Add<ContentSize>();
	auto& text = Text(tip.object(), 7);
	engine.Step(0);
	tip.SettleNow();
	EXPECT_EQ(tip.size(), (Vector2{70, 20}));
	text.object().Find<Writing>()->Write(8);
	// Settling the text reaches up to the tip, whose width grows from 7 letters to 8.
	text.SettleNow();
	EXPECT_EQ(tip.width(), 80);
}

TEST_F(LayoutTest, ARatioHolds) {
	auto& card = Add(nullptr, {100, 100});
	card.object().Add<Ratio>().SetRatio(2);
	EXPECT_EQ(card.size(), (Vector2{100, 50}));
	auto& column = Add(nullptr, {300, 400});
	column.object().Add<Column>().fillBreadth = true;
	card.object().SetParent(&column.object());
	engine.Step(0);
	EXPECT_EQ(card.size(), (Vector2{300, 150}));
}

// Whatever changes in whichever order: what follows from the changes alone equals a layout of everything.
TEST_F(LayoutTest, ChangesLeadToTheSameAsLayoutFromScratch) {
	// The fixed seed gives the same trees in each run of a build, so a tree number from a failure
	// can be found again.
	std::mt19937 random(7);
	auto pick = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
	for (int tree = 0; tree < 60; ++tree) {
		std::vector<Rectangle*> all{&Add(nullptr, {600, 800})};
		for (int i = 0; i < 40; ++i) {
			// The parent is picked among the boxes made so far, so the tree can become deep as
			// well as broad.
			auto& box = Add(
				&all[pick(static_cast<int>(all.size()))]->object(), {float(10 + pick(90)), float(10 + pick(90))});
			all.push_back(&box);
			const int kind = pick(8);
			if (kind < 2) box.object().Add<Writing>().Write(pick(30));
			if (kind == 2 || kind == 3) box.object().Add<Row>().fillBreadth = pick(2);
			if (kind == 4 || kind == 5) box.object().Add<Column>().shareRoom = pick(2);
			if (kind == 6) box.object().Add<Grid>().columns = 3;
			if (pick(4) == 0) box.object().Add<ContentSize>().width = pick(2);
			if (pick(5) == 0) box.object().Add<SizeHint>().SetPreferred({float(pick(100)), -1});
			if (pick(4) == 0) box.SetAnchors({0, 0}, {1, 1});
		}
		engine.Step(0);
		for (int change = 0; change < 20; ++change) {
			// Index 0 is left out, so the root keeps its size and stays active.
			auto& box = *all[1 + pick(40)];
			const int kind = pick(5);
			if (kind == 0) box.SetSize({float(pick(200)), float(pick(200))});
			if (kind == 1) box.object().SetActive(!box.object().isActiveLocally());
			if (kind == 2) box.object().SetSiblingIndex(pick(3));
			if (kind == 3) box.SettleNow();
			if (auto* text = kind == 4 ? box.object().Find<Writing>() : nullptr) text->Write(pick(40));
		}
		engine.Step(0);
		auto sizes = [&] {
			std::vector<std::string> seen;
			for (auto* box : all) {
				// The root has no parent that Seen could measure against.
				if (box->object().isActive() && box != all[0]) seen.push_back(Seen(*box));
			}
			return seen;
		};
		const auto changed = sizes();
		// Switching the root off and on makes the whole tree be laid out anew, which is the result
		// to compare with.
		all[0]->object().SetActive(false);
		all[0]->object().SetActive(true);
		engine.Step(0);
		ASSERT_EQ(changed, sizes()) << "tree " << tree;
	}
}

}  // namespace
