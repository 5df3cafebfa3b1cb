/*
 * Times the record functions on 200 small entries: parsing JSON, reading it into structs, writing
 * it and cloning. The four benchmarks share one list, and the two that read turn it into text
 * before their loop. Parse stops at the JsonValue, so its distance from ParseAndFill shows what
 * filling the structs costs.
 */
#include "velmora/base/records/Record.h"

#include <benchmark/benchmark.h>

namespace {

struct Entry {
	std::string id;
	std::int32_t level = 0;
	bool isNew = false;

	// This one listing names the fields for reading, writing and cloning alike.
	void List(Members& m) { m("id", id)("level", level)("new", isNew); }
};

// Built on the first call and kept, so later calls cost next to nothing inside the timed loops.
const std::vector<Entry>& Entries() {
	static const std::vector<Entry> entries = [] {
		std::vector<Entry> made(200);
		for (int i = 0; i < 200; ++i) {
			// For example, i = 3 gives "e3", level 21 and not new.
			made[static_cast<std::size_t>(i)] = {"e" + std::to_string(i), i * 7, i % 2 == 0};
		}
		return made;
	}();
	return entries;
}

void Parse(benchmark::State& state) {
	const std::string text = ToJson(Entries());
	for (auto _ : state) {
		benchmark::DoNotOptimize(JsonValue::Parse(text));
	}
	// Lets the library report bytes per second next to the time.
	state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(text.size()));
}

void ParseAndFill(benchmark::State& state) {
	const std::string text = ToJson(Entries());
	for (auto _ : state) {
		benchmark::DoNotOptimize(FromJson<std::vector<Entry>>(text));
	}
}

void Write(benchmark::State& state) {
	for (auto _ : state) {
		benchmark::DoNotOptimize(ToJson(Entries()));
	}
}

void CloneAll(benchmark::State& state) {
	for (auto _ : state) {
		benchmark::DoNotOptimize(Clone(Entries()));
	}
}

} // namespace

BENCHMARK(Parse)->Name("record/parse7k");
BENCHMARK(ParseAndFill)->Name("record/read200");
BENCHMARK(Write)->Name("record/write200");
BENCHMARK(CloneAll)->Name("record/clone200");
