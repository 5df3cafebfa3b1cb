/*
 * Times the layout of a page of cards and the scrolling of a list. Page builds its object tree and
 * steps the engine once, so the first layout is not in the timings. AllStale and OneText then
 * change text widths and let Layout::Settle work out the result. Scroll drives a Scroller frame by
 * frame, with Rows as its source.
 */
#include "velmora/engine/Engine.h"
#include "velmora/engine/ui/Column.h"
#include "velmora/engine/ui/ContentSize.h"
#include "velmora/engine/ui/Layout.h"
#include "velmora/engine/ui/Row.h"
#include "velmora/engine/ui/Scroller.h"

#include <benchmark/benchmark.h>

namespace {

class Writing : public Component, public IMeasurable {
public:
	float PreferredWidth() override { return width; }
	// A width above the room doubles the height: 80 in a room of 70 gives 40, in a room of 100 it
	// gives 20. A changed width can thus change the height as well.
	float PreferredHeight(float room) override { return width > room ? 40 : 20; }
	void Write(float newWidth) {
		width = newWidth;
		object().transform().rectangle()->InvalidateMeasure();
	}

private:
	float width = 80;
};

// A scrolled page of cards: each a column with a title over a row of three elements.
class Page {
public:
	explicit Page(int cards) {
		top.Add<Rectangle>().SetSize({1000, 100});
		top.Add<Column>().fillBreadth = true;
		top.Add<ContentSize>().width = false;
		// A card adds three texts, its title and two in the row, so 83 cards make 249 texts and
		// 833 make 2499.
		for (int i = 0; i < cards; ++i) AddCard();
		engine.Step(0);
	}

	Engine engine;
	Object& top = Object::Make("Page");
	std::vector<Writing*> texts;

private:
	void AddCard() {
		Object& card = Object::Make("Card", &top);
		card.Add<Rectangle>();
		card.Add<Column>().fillBreadth = true;
		AddText(card);
		Object& row = Object::Make("Row", &card);
		row.Add<Rectangle>();
		row.Add<Row>().spacing = 5;
		Object::Make("Icon", &row).Add<Rectangle>().SetSize({50, 50});
		AddText(row);
		AddText(row);
	}
	void AddText(Object& parent) {
		Object& text = Object::Make("Text", &parent);
		text.Add<Rectangle>();
		texts.push_back(&text.Add<Writing>());
	}
};

void AllStale(benchmark::State& state) {
	Page page(static_cast<int>(state.range(0)));
	for (auto _ : state) {
		for (Writing* text : page.texts) text->Write(text->PreferredWidth() + 1);
		Layout::Settle();
	}
}
BENCHMARK(AllStale)->Name("layout/all_stale")->Arg(83)->Arg(833);

void OneText(benchmark::State& state) {
	Page page(static_cast<int>(state.range(0)));
	// With 83 cards this is index 124: the first text in the row of card 41, counted from zero.
	Writing& text = *page.texts[page.texts.size() / 2];
	float width = 0;
	for (auto _ : state) {
		// Goes 70, 90, 70 and so on, so the width differs from the last one in every pass.
		text.Write(width = width == 70 ? 90 : 70);
		Layout::Settle();
	}
}
BENCHMARK(OneText)->Name("layout/one_text")->Arg(83)->Arg(833);

class Rows : public IRowSource {
public:
	explicit Rows(int count) : count(count) {}
	int RowCount(Scroller&) override { return count; }
	float RowHeight(Scroller&, int) override { return 150; }
	RowView& ViewOf(Scroller& scroller, int) override { return scroller.TakeView(*sample); }

	// Must be set before the list asks for a view, since ViewOf dereferences it.
	Ref<RowView> sample;

private:
	int count;
};

void Scroll(benchmark::State& state) {
	Engine engine;
	Object& viewport = Object::Make("Viewport");
	viewport.Add<Rectangle>().SetSize({1000, 1500});
	auto& list = viewport.Add<Scroller>();
	list.content = &Object::Make("Content", &viewport).Add<Rectangle>();
	auto source = std::make_shared<Rows>(static_cast<int>(state.range(0)));
	Object& sample = Object::Make("Sample");
	sample.SetActive(false);
	sample.Add<Rectangle>();
	source->sample = &sample.Add<RowView>();
	for (int i = 0; i < 10; ++i) Object::Make("Part", &sample).Add<Rectangle>().Stretch();
	list.SetSource(source);
	list.Reload();
	float speed = 6000;
	for (auto _ : state) {
		// A list that has come to rest is sent the other way, so that a long run keeps moving. At
		// 6000 a second, a step of 1/60 s covers about 100.
		if (list.velocity() == Vector2()) speed = -speed;
		list.SetVelocity({0, -speed});
		engine.Step(1.0 / 60);
	}
}
BENCHMARK(Scroll)->Name("list/scroll")->Arg(100)->Arg(10000);

}  // namespace
