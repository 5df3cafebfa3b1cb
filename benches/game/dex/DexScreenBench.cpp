#include "MainThreadTime.h"
#include "game/dex/screens/DexPopupView.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "play/campaign/CampaignPlay.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/picture/SceneDrawing.h"
#include "velmora/engine/ui/ScrollView.h"

#include <benchmark/benchmark.h>

namespace {

constexpr double FrameSeconds = 1.0 / 60;
constexpr int FramesUntilItStands = 40;
constexpr float UnitsPerFrame = 60; // a brisk fling

// The longest frame while the dex opens and is scrolled through all its species, up to the vertices that the graphics
// driver would get.
void ScrollThroughDex(benchmark::State& state) {
	TestPlayer player(PreparedSave::EndGame);
	DisableBattles(player);
	SceneDrawing drawing;
	Painter painter;
	drawing.Paint(painter); // the game has drawn frames before: the glyph atlas exists
	std::int64_t mostMemory = 0;
	for (auto _ : state) {
		double longest = 0;
		const auto frame = [&](const auto& action) {
			const double start = MainThreadSeconds();
			action();
			player.Wait(FrameSeconds, FrameSeconds);
			drawing.Paint(painter);
			longest = std::max(longest, MainThreadSeconds() - start);
			mostMemory = std::max(mostMemory, Device::Current().memoryUsed());
		};

		frame([&] { player.Get<PopupFactory>().CreateDexPopup(false, false, "", false, false, false); });
		for (int i = 0; i < FramesUntilItStands; ++i) frame([] {});
		const ScrollView& list = *player.WaitFor<DexPopupView>().critterGrid->scrollRect;
		const float end = list.content->height() - list.viewport()->height();
		for (float offset = 0; offset < end; offset += UnitsPerFrame)
			frame([&] { list.content->SetAnchoredPosition({0, offset}); });

		state.SetIterationTime(longest);
		player.Back();
		player.WaitUntilGone<DexPopupView>();
	}
	state.counters["peak_mb"] = static_cast<double>(mostMemory >> 20);
}
BENCHMARK(ScrollThroughDex)->Name("screen/dex")->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

} // namespace
