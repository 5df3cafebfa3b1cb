#include "engine/Console.h"
#include "engine/tasks/MainThread.h"
#include "kit/TestFolder.h"

#include <benchmark/benchmark.h>

int main(int count, char** arguments) {
	benchmark::Initialize(&count, arguments);
	if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
	MainThread::Claim();
	// Printing would be measured too, and would bury the results.
	Console::SetMinimumLevel(LogKind::Warning);
	// No benchmark touches what the player of this machine has saved.
	const TestFolder folder;
	benchmark::RunSpecifiedBenchmarks();
	benchmark::Shutdown();
}
