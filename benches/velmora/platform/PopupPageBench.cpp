#include "velmora/platform/popuppages/page/PageConverter.h"

#include <benchmark/benchmark.h>

namespace {

// From text to object configurations. 100 KB should take less than 20 ms, and 1 MB at most 15 times as long.
void ConvertOfferPage(benchmark::State& state, std::size_t bytes) {
	std::string page = "<html><style>.offer{position:absolute;top:10%;right:5%;width:80%}</style><body>";
	while (page.size() < bytes)
		page += "<div class='offer'><img src='gems.png'><p>A chest of gems, today only</p><a "
				"href='popuptool://buy'>Buy</a></div>";
	for (auto _ : state) benchmark::DoNotOptimize(Popups::ConvertPage(page, {{1080, 1920}}));
}
BENCHMARK_CAPTURE(ConvertOfferPage, small, 100'000)->Name("popup/parse100k")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ConvertOfferPage, large, 1'000'000)->Name("popup/parse1m")->Unit(benchmark::kMillisecond);

} // namespace
