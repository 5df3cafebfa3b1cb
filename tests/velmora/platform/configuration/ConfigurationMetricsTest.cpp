#include "velmora/platform/configuration/ConfigurationMetrics.h"

#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/configuration/providers/GetScopesResponse.h"

#include <gtest/gtest.h>

using namespace velmora::Configuration;

namespace {

// Each count as "fallback(DiskCache)".
std::string CountsOf(std::size_t requested, std::vector<ConfigSource> sources, GetScopesResponse response = {}) {
	for (int i = 0; const ConfigSource source : sources) response.SetScope({std::to_string(i++), {}, source});
	FakeTelemetry telemetry;
	const ConfigurationMetrics metrics(telemetry);
	metrics.CountOutcome(response, requested);
	metrics.CountFailures(response);
	std::vector<std::string> counts;
	for (const auto& [name, counter] : telemetry.instruments) {
		for (const auto& sample : counter->samples) {
			std::vector<std::string> tags;
			for (const auto& [tag, value] : sample.tags) tags.push_back(value);
			counts.push_back(name.substr(name.rfind('.') + 1) + "(" + Join(tags, ",") + ")");
		}
	}
	return Join(counts, " ");
}

} // namespace

TEST(ConfigurationMetrics, OnlyAFullyRemoteFetchIsASuccess) {
	using enum ConfigSource;
	EXPECT_EQ(CountsOf(2, {Remote, Remote}), "success()");
	EXPECT_EQ(CountsOf(2, {Remote}), "error()");
	EXPECT_EQ(CountsOf(4, {Remote, DiskCache, DiskCache, EngineJsonFiles}),
		"error() fallback(DiskCache) fallback(EngineJsonFiles)");
	EXPECT_EQ(CountsOf(1, {}, GetScopesResponse({"", ConfigurationErrorType::FileNotFound, "A", "DiskCache"})),
		"error() failure(FileNotFound,A,DiskCache)");
}
