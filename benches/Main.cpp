#include "kit/TestFolder.h"
#include "velmora/engine/Console.h"
#include "velmora/engine/tasks/MainThread.h"

#include <benchmark/benchmark.h>

namespace {

class Reporter final : public benchmark::ConsoleReporter {
public:
	void ReportRuns(const std::vector<Run>& runs) override {
		for (const Run& run : runs) hasFailed |= run.error_occurred;
		ConsoleReporter::ReportRuns(runs);
	}
	bool hasFailed = false;
};

} // namespace

int main(int count, char** arguments) {
	benchmark::Initialize(&count, arguments);
	if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
	MainThread::Claim();
	// Printing would be measured too, and would bury the results.
	Console::SetMinimumLevel(LogKind::Warning);
	// No benchmark touches what the player of this machine has saved.
	const TestFolder folder;
	Reporter reporter;
	const bool hasRun = benchmark::RunSpecifiedBenchmarks(&reporter) > 0;
	benchmark::Shutdown();
	return hasRun && !reporter.hasFailed ? 0 : 1;
}
