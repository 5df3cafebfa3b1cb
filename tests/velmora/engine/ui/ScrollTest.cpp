#include "kit/Replaced.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/ui/Column.h"
#include "velmora/engine/ui/ContentSize.h"
#include "velmora/engine/ui/EventSystem.h"
#include "velmora/engine/ui/RecyclingGrid.h"
#include "velmora/engine/ui/Touchable.h"

#include <gtest/gtest.h>

namespace {

// A viewport of 400 x 600 with its lower left corner at the screen's.
class ScrollTest : public testing::Test {
protected:
	ScrollTest() {
		canvas.Add<Canvas>();
		Object::Make("Events").Add<EventSystem>();
		auto& rectangle = viewport.Add<Rectangle>();
		rectangle.SetPivot({0, 0});
		rectangle.SetSize({400, 600});
		viewport.transform().SetWorldPosition({0, 0});
	}

	Rectangle& MakeContent(Vector2 size) {
		auto& content = Object::Make("Content", &viewport).Add<Rectangle>();
		content.SetAnchors({0, 1});
		content.SetPivot({0, 1});
		content.SetSize(size);
		return content;
	}
	template<class View = ScrollView>
	View& MakeView(Vector2 contentSize) {
		auto& content = MakeContent(contentSize);
		auto& view = viewport.Add<View>();
		view.content = &content;
		return view;
	}
	void Step(int frames = 1) {
		while (frames-- > 0) engine.Step(1.0 / 60);
	}
	void Drag(Vector2 from, Vector2 to, int frames) {
		input->Press(from);
		Step();
		for (int i = 1; i <= frames; ++i) {
			input->Move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
			Step();
		}
	}

	std::shared_ptr<Input> input = Make<Input>();
	Replaced<Input> replaced{input};
	Engine engine;
	Object& canvas = Object::Make("Canvas");
	Object& viewport = Object::Make("Viewport", &canvas);
};

TEST_F(ScrollTest, ContentFollowsTheFingerRollsOnAndRests) {
	auto& view = MakeView({400, 3000});
	int changes = 0;
	view.changed().Bind([&] { ++changes; });
	Step();
	Drag({200, 100}, {200, 140}, 4);
	// What moved before the drag began is not made up for.
	EXPECT_EQ(view.content->anchoredPosition(), (Vector2{0, 20}));
	EXPECT_EQ(changes, 2);
	Drag({200, 100}, {200, 500}, 8);
	input->Release();
	Step();
	EXPECT_GT(view.velocity().y, 100);
	const float before = view.content->anchoredPosition().y;
	int frames = 0;
	while (view.velocity() != Vector2() && frames < 1000) Step(), ++frames;
	EXPECT_LT(frames, 600);
	EXPECT_GT(view.content->anchoredPosition().y, before);

	// A press stops it, and so does either end, at once.
	view.SetVelocity({0, 900});
	Step();
	input->Press({200, 100});
	Step();
	EXPECT_EQ(view.velocity(), Vector2());
	input->Release();
	view.SetVelocity({0, -100000});
	Step();
	EXPECT_EQ(view.velocity(), Vector2());
	EXPECT_EQ(view.normalizedPosition(), (Vector2{0, 1}));
}

TEST_F(ScrollTest, PositionsAreSetWithinTheEdges) {
	auto& view = MakeView({400, 1600});
	std::vector<float> told;
	view.changed().Bind([&](const Vector2& position) { told.push_back(position.y); });
	view.SetVerticalNormalizedPosition(0.25f);
	EXPECT_EQ(view.content->anchoredPosition().y, 750);
	view.SetVerticalNormalizedPosition(0.25f);
	view.SetVerticalNormalizedPosition(-3);
	EXPECT_EQ(told, (std::vector<float>{0.25f, 0}));
	view.content->SetAnchoredPosition({0, 5000});
	Step();
	EXPECT_EQ(view.content->anchoredPosition().y, 1000);

	// The wheel moves what the pointer is on, unless it is off.
	input->Move({900, 100});
	input->TurnWheel({0, 2});
	Step();
	EXPECT_EQ(view.content->anchoredPosition().y, 1000);
	input->Move({100, 100});
	input->TurnWheel({0, 2});
	Step();
	EXPECT_GT(view.content->anchoredPosition().y, 640) << "it glides";
	for (int frame = 0; frame < 100 && view.velocity() != Vector2(); ++frame) Step();
	EXPECT_EQ(view.velocity(), Vector2());
	view.SetEnabled(false);
	input->TurnWheel({0, 2});
	Drag({100, 100}, {100, 10}, 3);
	EXPECT_NEAR(view.content->anchoredPosition().y, 640, 0.01);

	// What fits stays at the top.
	view.SetEnabled(true);
	view.content->SetHeight(100);
	view.SetVerticalNormalizedPosition(0);
	EXPECT_EQ(view.content->anchoredPosition().y, 0);
	EXPECT_EQ(view.normalizedPosition().y, 1);
}

TEST_F(ScrollTest, SettingAPositionCountsWhatWasJustAdded) {
	auto& view = MakeView({400, 0});
	view.content->object().Add<Column>();
	view.content->object().Add<ContentSize>().width = false;
	for (int i = 0; i < 10; ++i) Object::Make("Row", &view.content->object()).Add<Rectangle>().SetSize({400, 160});
	view.SetVerticalNormalizedPosition(0);
	EXPECT_EQ(view.content->anchoredPosition().y, 1000);
}

class Row : public RowView {
public:
	int number = -1;
	int refreshes = 0;
	void RefreshView() override { ++refreshes; }
};

class Numbers : public IRowSource {
public:
	int count = 10000;
	int asked = 0;
	Ref<Row> sample;

	int RowCount(Scroller&) override { return count; }
	float RowHeight(Scroller&, int index) override { return index % 2 == 0 ? 100 : 50; }
	RowView& ViewOf(Scroller& scroller, int index) override {
		++asked;
		auto& row = static_cast<Row&>(scroller.TakeView(*sample));
		row.number = index;
		return row;
	}
};

TEST_F(ScrollTest, ALongListHasViewsForWhatIsSeen) {
	auto& list = MakeView<Scroller>({400, 0});
	auto source = std::make_shared<Numbers>();
	Object& sample = Object::Make("Sample", &canvas);
	sample.SetActive(false);
	sample.Add<Rectangle>();
	source->sample = &sample.Add<Row>();
	list.SetSource(source);
	list.Reload();
	EXPECT_EQ(list.content->height(), 750000);
	EXPECT_EQ(source->asked, 9);

	list.JumpTo(5001);
	ASSERT_NE(list.ViewAt(5001), nullptr);
	EXPECT_EQ(static_cast<Row*>(list.ViewAt(5001))->number, 5001);
	EXPECT_EQ(list.ViewAt(0), nullptr);
	EXPECT_EQ(list.ViewAt(5001)->object().transform().rectangle()->screenArea(), (Rect{0, 550, 400, 50}));

	for (int i = 0; i < 100; ++i) {
		list.SetVelocity({0, 3000});
		Step();
	}
	EXPECT_LE(list.content->object().children().size(), 10u);
	list.JumpTo(9999);
	EXPECT_EQ(list.scrollPosition(), 749400);
	list.RefreshRows();
	EXPECT_EQ(static_cast<Row*>(list.ViewAt(9999))->refreshes, 1);

	// A copy shows the same, until it gets rows of its own.
	auto& copy = *viewport.Copy().Find<Scroller>();
	EXPECT_EQ(
		copy.content->object().FindAllInChildren<Row>().size(), list.content->object().FindAllInChildren<Row>().size());
	copy.SetSource(source);
	copy.Reload();
	EXPECT_EQ(copy.content->object().FindAllInChildren<Row>().size(), 9u);
	EXPECT_EQ(static_cast<Row*>(list.ViewAt(9999))->number, 9999);

	source->count = 1;
	list.Reload();
	EXPECT_EQ(list.content->object().FindAllInChildren<Row>().size(), 1u);
	source->count = 0;
	list.Reload();
	EXPECT_EQ(list.content->object().FindAllInChildren<Row>().size(), 0u);
}

TEST_F(ScrollTest, AGridHasAsManyColumnsAsFit) {
	auto& grid = MakeView<RecyclingGrid>({400, 0});
	Object& cell = Object::Make("Cell", &canvas);
	cell.SetActive(false);
	cell.Add<Rectangle>();
	grid.cell = &cell;
	grid.smallestCell = {90, 180};
	grid.spacing = 10;
	grid.growth = 1;
	std::vector<int> filled;
	grid.Show(6, [&](Object& shown, int index) {
		shown.SetName(std::to_string(index));
		filled.push_back(index);
	});
	EXPECT_EQ(filled, (std::vector<int>{0, 1, 2, 3, 4, 5}));
	EXPECT_EQ(viewport.FindNamed("5")->transform().rectangle()->screenArea(),
		(Rect{102.5f, 600 - 185 - 10 - 185, 92.5f, 185}));
}

}  // namespace
