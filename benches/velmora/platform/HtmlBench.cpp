#include "velmora/platform/html/dom/DomParser.h"

#include <benchmark/benchmark.h>

using namespace velmora::Html;

namespace {

// From text to a styled box tree; the time should grow with the size and no faster.
void ParseOfferPage(benchmark::State& state) {
	std::string page = "<html><style>.offer{position:absolute;top:10%;width:80%;border:1px solid #fff}"
					   ".offer p{font:bold 40px Round;text-shadow:1px 2px #000}</style><body>";
	while (std::ssize(page) < state.range()) {
		page += "<div class='offer' style='left:5%'><img src='gems.png'><p>A chest of gems &amp; gold, today only</p>"
				"<a href='popuptool://close'>Buy now</a></div>\n";
	}
	for (auto _ : state) benchmark::DoNotOptimize(ParsePage(page, {1080, 1920}, "portrait"));
}
BENCHMARK(ParseOfferPage)->Name("html/parse")->Arg(100'000)->Arg(1'000'000)->Unit(benchmark::kMillisecond);

} // namespace
