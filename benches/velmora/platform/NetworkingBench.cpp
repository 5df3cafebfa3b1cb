/*
 * Times a typed request from the call to the parsed answer, with no network in between. Balance is
 * written as the body, InstantRequest gives that body back as the answer, and the callback counts
 * the entries read from it. The time is therefore that of the networking code and of the JSON work
 * in both directions.
 */
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/core/networking/PlatformNetworking.h"
#include "velmora/platform/core/threading/PlatformThreading.h"

#include <benchmark/benchmark.h>

namespace {

struct Entry {
	std::string id = "softcurrency";
	std::int64_t amount = 1200;
	void List(Members& m) { m("id", id)("amount", amount); }
};

struct Balance {
	// Eight default entries: 8 cannot become an Entry, so the braces choose the constructor that
	// takes a size.
	std::vector<Entry> entries{8};
	void List(Members& m) { m("entries", entries); }
};

// A network without distance.
struct InstantRequest : IPlatformEngineWebRequest {
	std::string body;
	void SetUri(const std::string&) override {}
	void SetMethod(const std::string&) override {}
	void SetTimeout(std::int32_t) override {}
	void SetRequestHeader(const std::string&, const std::string&) override {}
	void SetHostHeader(const std::string&, const std::string&) override {}
	void SetBody(std::string sent) override { body = std::move(sent); }
	// Answers inside the call itself, with what SetBody stored last, so SetBody has to come before
	// Send.
	void Send(Callback callback) override { callback({.data = body, .statusCode = 200}); }
	void Release() override {}
	void Detach() override {}
};

void Request(benchmark::State& state) {
	MainThread::Claim();
	const auto threading = Make<PlatformThreading>();
	const auto networking = Make<PlatformNetworking>(threading, nullptr, nullptr);
	networking->SetLogger(
		PlatformLoggerBuilder({}, threading, PlatformLoggerOptions{.logLevel = PlatformLogLevel::Warn}).Build());
	// One object serves the requests of all passes, and a new body replaces the one before.
	networking->UseSharedIWebRequest(std::make_shared<InstantRequest>());
	networking->SetPlatformHeader({{PlatformServiceHosts::PlayerIdHeader, "0f8fad5b-d9cb-469f-a165-70867728950e"},
									  {PlatformServiceHosts::PlayerTokenHeader, std::string(200, 'x')}},
		false);
	std::size_t entries = 0;
	for (auto _ : state) {
		networking->SendRequest<Balance>(HTTPMethod::Post, "https://wallet.example/v1/balance",
			{{.enablePlatformHeaders = true}}, Balance(), {{"tenantId", "project:production"}}, {},
			[&](IPlatformNetworkResponse<Balance>& response) { entries += response.data->entries.size(); });
	}
	// An answer adds 8, so a total of zero means that the loop timed requests without a result.
	// The run is then reported as an error.
	if (entries == 0) state.SkipWithError("no answer was read");
}
BENCHMARK(Request)->Name("platform/request");

} // namespace
