#include "MainThreadTime.h"
#include "game/critters/screens/cards/CharacterCardRecycler.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "play/equipment/Wardrobe.h"
#include "velmora/engine/picture/SceneDrawing.h"
#include "velmora/engine/ui/ScrollView.h"

#include <benchmark/benchmark.h>

namespace {

constexpr double FrameSeconds = 1.0 / 60;

// The end game, with whole frames up to the vertices that the graphics driver would get.
struct Game {
	TestPlayer player{PreparedSave::EndGame};
	SceneDrawing drawing;
	Painter painter;

	Game() {
		CloseAllPopups();
		Frame(); // the game has drawn frames before: the glyph atlas exists
	}
	void Frame() {
		player.Wait(FrameSeconds, FrameSeconds);
		drawing.Paint(painter);
	}
	void CloseAllPopups() {
		player.Get<PopupFactory>().popupStack()->CloseAllPopups();
		player.Wait(1);
	}
};

// The longest frame from the tap on the menu bar until the screen stands, with 300 critters and 2,000 relics.
void OpenTab(benchmark::State& state, MenuTabType tab) {
	constexpr int FramesUntilItStands = 60;
	Game game;
	double longestEver = 0;
	for (auto _ : state) {
		double longest = 0;
		for (int frame = 0; frame < FramesUntilItStands; ++frame) {
			const double start = MainThreadSeconds();
			if (frame == 0) game.player.Get<PopupFactory>().mainMenu()->SelectTab(tab);
			game.Frame();
			longest = std::max(longest, MainThreadSeconds() - start);
		}
		if (!game.player.Get<PopupFactory>().popupStack()->hasActivePopups())
			state.SkipWithError("The screen did not open");
		state.SetIterationTime(longest);
		longestEver = std::max(longestEver, longest);
		game.CloseAllPopups();
	}
	// As a rule the first opening, which reads the templates and fills the card pool.
	state.counters["worst_ms"] = longestEver * 1000;
}
void TenOpenings(benchmark::internal::Benchmark* bench) {
	bench->UseManualTime()->Iterations(10)->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(OpenTab, roster, MenuTabType::Roster)->Name("screen/roster")->Apply(TenOpenings);
BENCHMARK_CAPTURE(OpenTab, train, MenuTabType::Train)->Name("screen/train")->Apply(TenOpenings);
BENCHMARK_CAPTURE(OpenTab, nest, MenuTabType::Breed)->Name("screen/nest")->Apply(TenOpenings);
BENCHMARK_CAPTURE(OpenTab, store, MenuTabType::Shop)->Name("screen/store")->Apply(TenOpenings);
BENCHMARK_CAPTURE(OpenTab, dungeons, MenuTabType::Dungeon)->Name("screen/dungeons")->Apply(TenOpenings);
BENCHMARK_CAPTURE(OpenTab, map, MenuTabType::Map)->Name("screen/map")->Apply(TenOpenings);

// Any number of real cards: the roster's critters, over and over.
class EndlessRoster final : public IVirtualGridHandler {
public:
	explicit EndlessRoster(TestPlayer& player)
		: critters(player.Get<IRosterReader>().GetNonPartyRosterMembers(nullptr)),
		  cards(Make<CharacterCardRecycler>(player.Get<ViewControllerFactory>())) {}
	~EndlessRoster() override { cards->Dispose(); }

	void OnCellBecameVisible(int index, VirtualGridCellContainer& cell) override {
		auto& card = cards->Fill(cell);
		card.SetCharacter(critters[index % critters.size()]);
		card.SetLayout(CardLayout::PartyRooster);
	}
	void OnCellBecameInvisible(int, VirtualGridCellContainer& cell) override { cards->Recycle(cell); }
	void OnCellUpdate(int, VirtualGridCellContainer&) override {}

private:
	const std::vector<std::shared_ptr<NewCharacterHandler>> critters;
	const std::shared_ptr<CharacterCardRecycler> cards;
};

// One whole frame while the roster's list is scrolled quickly, down to its end and up again.
void ScrollGrid(benchmark::State& state) {
	constexpr float UnitsPerFrame = 40;
	Game game;
	const Object& rosterGrid = Wardrobe::OpenRoster(game.player)->view->critterGrid->object();
	Object& list = game.player.Show("VirtualGridFace");
	list.SetParent(rosterGrid.parent(), false);
	game.player.WaitFor("CritterGrid").SetActive(false);
	auto& grid = *list.Find<VirtualVerticalGridScrollV2>();
	const auto adapter = std::make_shared<EndlessRoster>(game.player);
	grid.Initialize(
		adapter, static_cast<int>(state.range(0)), {175, 175}, {30, 30}, {35, 35}, 1, VirtualGrid::Motion::Bounce);
	game.player.Wait(1);

	Rectangle& content = *grid.scrollRect->content;
	const float end = content.height() - grid.scrollRect->viewport()->height();
	float step = UnitsPerFrame;
	float offset = 0;
	for (auto _ : state) {
		if (offset + step < 0 || offset + step > end) step = -step;
		offset += step;
		content.SetAnchoredPosition({0, offset});
		game.Frame();
	}
	state.counters["cards"] = game.player.Count("VirtualGridFace/CharacterCardView");
	state.counters["quads"] = static_cast<double>(game.painter.quadCount());
}
BENCHMARK(ScrollGrid)->Name("screen/grid")->Arg(100)->Arg(2'000)->Iterations(2'000)->Unit(benchmark::kMicrosecond);

} // namespace
