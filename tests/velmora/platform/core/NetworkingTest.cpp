#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "kit/RunUntil.h"
#include "kit/TestServer.h"
#include "velmora/base/text/Text.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/net/Uploads.h"
#include "velmora/engine/phone/RequestHeaders.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/core/networking/PlatformNetworking.h"
#include "velmora/platform/core/networking/RequestUri.h"
#include "velmora/platform/core/networking/RetryPolicy.h"
#include "velmora/platform/core/threading/PlatformThreading.h"

#include <gtest/gtest.h>
#include <latch>
#include <thread>

namespace {

struct Coins {
	std::int32_t amount = 0;
	std::optional<std::string> note;
	void List(Members& m) { m("amount", amount).Required()("note", note); }
};
using Response = PlatformNetworkResponse<Coins>;

struct PhoneHeaders : IRequestHeaders {
	std::string last;
	void Set(const std::string& headers) override { last = headers; }
};

// The platform's hosts are one: this machine.
std::shared_ptr<PlatformSettings> SettingsFor(const char* host) {
	JsonValue settings;
	settings["ServiceHosts"]["Wallet"] = host;
	settings["ServiceHosts"]["Telemetry"] = "telemetry.example";
	return std::make_shared<PlatformSettings>(settings);
}

class NetworkingTest : public testing::Test {
protected:
	Engine engine;
	RecordingLog log;
	TestServer server;
	Replaced<PlatformSettings> settings{SettingsFor("127.0.0.1")};
	std::shared_ptr<PhoneHeaders> phone = std::make_shared<PhoneHeaders>();
	Replaced<IRequestHeaders> phoneHeaders{phone};
	std::shared_ptr<PlatformThreading> threading = Make<PlatformThreading>();
	std::shared_ptr<FakeIdentification> identification = std::make_shared<FakeIdentification>();
	std::shared_ptr<FakeTelemetry> telemetry = std::make_shared<FakeTelemetry>();
	std::shared_ptr<PlatformNetworking> networking = MakeNetworking();

	std::shared_ptr<PlatformNetworking> MakeNetworking() {
		auto made = Make<PlatformNetworking>(threading, identification, std::make_shared<FakeDeviceInfo>());
		made->SetLogger(
			PlatformLoggerBuilder(identification, threading, PlatformLoggerOptions{PlatformLogLevel::Debug}).Build());
		made->SetTelemetry(telemetry);
		return made;
	}

	// Frames of a tenth of a second, played as fast as the network answers.
	bool StepUntil(const std::function<bool()>& test) { return ::StepUntil(engine, 0.1, test); }

	Response Send(HTTPMethod method, std::string path, std::optional<PlatformNetworkingOptions> options = {},
		RequestBody body = {}, HttpFields query = {}, HttpFields headers = {}) {
		const auto answer = networking->SendRequestAsync<Coins>(
			method, server.url(path), std::move(options), std::move(body), std::move(query), std::move(headers));
		EXPECT_TRUE(StepUntil([&] { return answer.isEnded(); }));
		return answer.Wait().result();
	}
	TestRequest LastRequest() { return server.requests().back(); }
};

} // namespace

TEST_F(NetworkingTest, SendsAndReadsJson) {
	server.Answer("POST", "/coins", {.body = R"({"amount":5,"note":"ok"})"});
	const Response response = Send(
		HTTPMethod::Post, "/coins", {}, Coins{3, {}}, {{"a", "1"}, {"b", "x y"}}, {{"X-Own", "own"}});
	EXPECT_EQ(response.statusCode, 200);
	EXPECT_FALSE(response.error || response.deserializationException);
	EXPECT_EQ(response.data->amount, 5);

	const TestRequest request = LastRequest();
	EXPECT_EQ(request.body, R"({"amount":3,"note":null})");
	EXPECT_EQ(request.query, "b=x%20y&a=1");
	EXPECT_EQ(request.Header("Content-Type"), "application/json; charset=UTF-8");
	EXPECT_EQ(request.Header("X-Own"), "own");

	Send(HTTPMethod::Post, "/coins", {{.jsonSerializationSettings = {.leaveOutNull = true}}}, Coins{3, {}});
	EXPECT_EQ(LastRequest().body, R"({"amount":3})");
	Send(HTTPMethod::Post, "/coins", {{.overrideJsonEncoding = true}}, RequestBody::Bytes("\x01 raw"), {},
		{{"content-type", "image/png"}});
	EXPECT_EQ(LastRequest().body, "\x01 raw");
	EXPECT_EQ(LastRequest().Header("Content-Type"), "image/png");
	Send(HTTPMethod::Post, "/coins", {{.overrideJsonEncoding = true}}, Coins{3, {}});
	EXPECT_EQ(LastRequest().body, "");
}

TEST_F(NetworkingTest, ABodyThatCannotBeReadIsNoFailedRequest) {
	server.Answer("GET", "/text", {.body = "plain"});
	server.Answer("GET", "/wrong", {.body = R"({"note":"no amount"})"});
	server.Answer("GET", "/empty", {.status = 204});
	server.Answer("GET", "/refused", {.status = 403, .body = R"({"amount":9})"});
	for (const char* path : {"/text", "/wrong"}) {
		const Response response = Send(HTTPMethod::Get, path);
		EXPECT_TRUE(response.deserializationException && !response.data && !response.error) << path;
		EXPECT_FALSE(response.rawData.empty());
	}
	const Response empty = Send(HTTPMethod::Get, "/empty");
	EXPECT_TRUE(!empty.deserializationException && !empty.data && !empty.error);
	const Response refused = Send(HTTPMethod::Get, "/refused");
	EXPECT_EQ(refused.statusCode, 403);
	EXPECT_EQ(refused.error->message, "ProtocolError");
	EXPECT_EQ(refused.data->amount, 9);
}

TEST_F(NetworkingTest, PlatformHeadersGoToPlatformHostsOnly) {
	server.Answer("GET", "*", {.body = "{}"});
	Send(HTTPMethod::Get, "/own");
	TestRequest request = LastRequest();
	EXPECT_EQ(request.Header("Velmora-Platform-SDK-Version"), "1.49.1");
	EXPECT_EQ(request.Header("Velmora-Platform-Bundle-Id"), "com.velmora.game");
	EXPECT_EQ(request.Header("Velmora-Platform-Tenant-Id"), "project:production");
	EXPECT_EQ(request.Header("Velmora-Platform-Player-Id"), identification->fakePlayer->id);
	EXPECT_EQ(request.Header("Velmora-Platform-Runtime-Platform"), "Android");
	EXPECT_FALSE(request.HasHeader("Velmora-Platform-Player-Token"));

	TestServer other;
	other.Answer("GET", "/moved", {.body = "{}"});
	server.Answer("GET", "/moves", {.status = 302, .headers = {{"Location", other.url("/moved")}}});
	Send(HTTPMethod::Get, "/moves");
	request = other.requests().at(0);
	EXPECT_FALSE(request.HasHeader("Velmora-Platform-Player-Id") || request.HasHeader("Velmora-Platform-Tenant-Id"));

	const Replaced<PlatformSettings> elsewhere(SettingsFor("27.0.0.1"));
	networking = MakeNetworking();
	Send(HTTPMethod::Get, "/elsewhere");
	EXPECT_FALSE(LastRequest().HasHeader("Velmora-Platform-Player-Id"));
	Send(HTTPMethod::Get, "/elsewhere", {{.enablePlatformHeaders = true}});
	EXPECT_TRUE(LastRequest().HasHeader("Velmora-Platform-Player-Id"));
}

TEST_F(NetworkingTest, OwnHeadersReplacePlatformHeadersOnlyWhenAllowed) {
	server.Answer("GET", "*", {.body = "{}"});
	const HttpFields own{{"velmora-platform-PLAYER-id", "other"}};
	Send(HTTPMethod::Get, "/", {}, {}, {}, own);
	EXPECT_EQ(LastRequest().Header("Velmora-Platform-Player-Id"), identification->fakePlayer->id);
	EXPECT_EQ(
		log.Count(LogKind::Warning, "Platform default header 'velmora-platform-PLAYER-id' cannot be overwritten."), 1);
	Send(HTTPMethod::Get, "/", {{.overridePlatformHeaders = true}}, {}, {}, own);
	EXPECT_EQ(LastRequest().Header("Velmora-Platform-Player-Id"), "other");
	// Also one that the platform does not have yet.
	Send(HTTPMethod::Get, "/", {{.overridePlatformHeaders = true}}, {}, {}, {{"Velmora-Platform-Player-Token", "t"}});
	EXPECT_EQ(LastRequest().Header("Velmora-Platform-Player-Token"), "t");
	EXPECT_EQ(log.Count(LogKind::Warning, "cannot be overwritten"), 1);
}

TEST_F(NetworkingTest, TellsThePhoneOneValueForEachHeader) {
	HttpFields headers{{"A", "1"}, {"a", "2"}};
	headers.Add("B", std::nullopt);
	networking->SetPlatformHeader(headers, true);
	EXPECT_EQ(phone->last, R"({"A":"1","B":null})");
	EXPECT_EQ(log.Count(LogKind::Warning, "Header $A contains multiple values"), 1);
	EXPECT_EQ(networking->GetPlatformHeaders().At("a").value, "1,2");
	networking->RemovePlatformHeader("a");
	EXPECT_FALSE(networking->GetPlatformHeaders().Contains("a"));
}

TEST_F(NetworkingTest, RepeatsWhatMayStillSucceed) {
	server.Answer("GET", "/coins", {.status = 503});
	server.Answer("GET", "/coins", {.body = R"({"amount":1})", .isCut = true});
	server.Answer("GET", "/coins", {.body = R"({"amount":7})"});
	int attempts = 0;
	const Token token = networking->onRequest().Bind([&](const auto&) { ++attempts; });
	const Response response = Send(HTTPMethod::Get, "/coins");
	EXPECT_EQ(response.data->amount, 7);
	EXPECT_EQ(server.requests().size(), 3u);
	EXPECT_EQ(attempts, 3);
	EXPECT_TRUE(log.Has(LogKind::Information, "Will retry request after 2 seconds"));
	EXPECT_TRUE(log.Has(LogKind::Information, "Will retry request after 4 seconds"));

	server.Answer("GET", "/down", {.status = 500});
	EXPECT_EQ(Send(HTTPMethod::Get, "/down").statusCode, 500);
	EXPECT_EQ(server.requests("/down").size(), 5u);
}

TEST_F(NetworkingTest, RepeatsAlsoWhileNoFramesRun) {
	server.Answer("GET", "/copy", {.status = 503});
	server.Answer("GET", "/copy", {.body = R"({"amount":7})"});
	std::optional<PendingUpload> question(std::in_place);
	networking->SendRequest<Coins>(HTTPMethod::Get, server.url("/copy"), {}, {}, {}, {}, [&](const Response& response) {
		EXPECT_EQ(response.data->amount, 7);
		question.reset();
	});
	FinishUploads();
	EXPECT_FALSE(question);
}

TEST_F(NetworkingTest, ChangesOfOneResourceAreSentInTheirOrder) {
	server.Answer("PUT", "/score", {.status = 503});
	server.Answer("PUT", "/score", {.body = "{}"});
	server.Answer("PUT", "/down", {.status = 500});
	server.Answer("POST", "*", {.body = "{}"});
	std::string answered;
	const auto send = [&](HTTPMethod method, const char* path, int amount, const char* resource = "") {
		networking->SendRequest<JsonValue>(
			{.method = method, .url = server.url(path), .body = Coins{amount, "x"}, .resource = resource},
			[&answered, amount](const auto& response) { answered += ToText(amount) + (response.error ? "- " : " "); });
	};
	const auto amounts = [&](const char* path) {
		std::string text;
		for (const TestRequest& request : server.requests(path)) text += ToText(FromJson<Coins>(request.body).amount);
		return text;
	};
	send(HTTPMethod::Put, "/score", 5);
	send(HTTPMethod::Put, "/score", 6);
	send(HTTPMethod::Post, "/score", 7, server.url("/score").c_str());
	ASSERT_TRUE(StepUntil([&] { return answered == "5 6 7 "; })) << answered;
	EXPECT_EQ(amounts("/score"), "5567");

	// Nobody waits for more than two series of attempts.
	answered.clear();
	for (const int amount : {1, 2, 3, 4}) send(HTTPMethod::Put, "/down", amount);
	ASSERT_TRUE(StepUntil([&] { return answered == "1- 2- 3- 4- "; })) << answered;
	EXPECT_EQ(amounts("/down"), "1111144444");

	// What failed at once keeps nobody waiting.
	server.Answer("POST", "/once", {.status = 502});
	server.Answer("POST", "/once", {.body = "{}"});
	answered.clear();
	for (const int amount : {1, 2, 3}) send(HTTPMethod::Post, "/once", amount, "once");
	ASSERT_TRUE(StepUntil([&] { return answered == "1- 2 3 "; })) << answered;
}

TEST_F(NetworkingTest, AResponseShowsEveryChangeThatWasMadeBeforeIt) {
	const auto amount = std::make_shared<std::atomic<int>>(0);
	for (const char* path : {"/purse", "/purse/coins"})
		server.AnswerBy("PUT", path, [amount](const TestRequest& request) {
			*amount = FromJson<Coins>(request.body).amount;
			return TestAnswer{.body = "{}", .delay = 0.1};
		});
	server.AnswerBy("GET", "/purse", [amount](const TestRequest&) {
		return TestAnswer{.status = *amount == 0 ? 404 : 200, .body = ToJson(Coins{*amount, {}}), .delay = 0.1};
	});
	std::string answered;
	const auto get = [&](const std::string& shows) {
		networking->SendRequest<Coins>({.method = HTTPMethod::Get, .url = server.url("/purse"), .shows = shows},
			[&](const Response& response) { answered += ToText(response.data->amount) + " "; });
	};
	const auto put = [&](const char* path, int coins, std::function<void()> then = {}) {
		networking->SendRequest<JsonValue>(
			HTTPMethod::Put, server.url(path), {}, Coins{coins, {}}, {}, {}, [then = std::move(then)](const auto&) {
				if (then) then();
			});
	};
	get("");
	get(server.url("/purse"));
	ASSERT_TRUE(StepUntil([&] { return server.requests().size() == 2; }));
	put("/purse/coins", 1);
	put("/purse", 2);
	put("/purse", 3);
	ASSERT_TRUE(StepUntil([&] { return answered == "0 3 "; })) << answered;
	EXPECT_EQ(server.requests("/purse").size(), 5u);

	// Whoever makes changes all the time is answered nevertheless.
	answered.clear();
	const std::function<void()> goOn = [&] {
		if (answered.empty()) put("/purse", 4, goOn);
	};
	goOn();
	goOn(); // so that there is always one under way
	get(server.url("/purse"));
	EXPECT_TRUE(StepUntil([&] { return !answered.empty(); }));
}

TEST_F(NetworkingTest, ChangesDoNotWaitForEachOthersTimeOut) {
	server.Answer("PUT", "/hung", {.body = "{}", .delay = 20});
	int answers = 0;
	for (int i = 0; i < 8; ++i)
		networking->SendRequest<JsonValue>(HTTPMethod::Put, server.url("/hung"), {{.requestTimeoutInSeconds = 1}},
			Coins{}, {}, {}, [&](const auto& response) { answers += response.statusCode == -2; });
	EXPECT_TRUE(StepUntil([&] { return answers == 8; }));
	EXPECT_EQ(server.requests("/hung").size(), 2u);
}

TEST_F(NetworkingTest, WhoeverSendsAgainAfterAnOutageIsServed) {
	for (int i = 0; i < 5; ++i) server.Answer("PUT", "/back", {.status = 503});
	server.Answer("PUT", "/back", {.body = "{}"});
	int served = 0;
	const std::function<void()> put = [&] {
		networking->SendRequest<JsonValue>(HTTPMethod::Put, server.url("/back"), {}, Coins{}, {}, {},
			[&](const auto& response) { response.error ? put() : static_cast<void>(++served); });
	};
	for (int i = 0; i < 3; ++i) put();
	EXPECT_TRUE(StepUntil([&] { return served == 3; }));
}

TEST_F(NetworkingTest, TheEndOfTheAppWaitsForAServiceThatCanBeReached) {
	server.Answer("PUT", "/busy", {.isDropped = true});
	server.Answer("PUT", "/busy", {.status = 503});
	server.Answer("PUT", "/busy", {.body = "{}"});
	int answers = 0;
	const auto put = [&](const std::string& url, int interval) {
		for (int i = 0; i < 2; ++i)
			networking->SendRequest<JsonValue>(HTTPMethod::Put, url,
				{{.exponentialBackoffRetryIntervalInSeconds = interval}}, Coins{}, {}, {},
				[&](const auto& response) { answers += !response.error; });
		FinishUploads();
	};
	put(server.url("/busy"), 0);
	EXPECT_EQ(answers, 2);
	put("http://127.0.0.1:1/coins", 1);
	EXPECT_FALSE(HttpRequest::isAnyUploading()) << "it has waited until its limit";
}

TEST_F(NetworkingTest, TheEndOfTheAppLosesNoWaitingChange) {
	server.Answer("PUT", "*", {.body = "{}", .delay = 0.1});
	const auto put = [&](const char* path, int amount) {
		networking->SendRequest<JsonValue>(HTTPMethod::Put, server.url(path), {}, Coins{amount, "x"});
	};
	for (const int amount : {1, 2, 3}) put("/finished", amount);
	FinishUploads();
	EXPECT_EQ(server.requests("/finished").size(), 3u);

	for (const int amount : {1, 2}) put("/disposed", amount);
	networking->Dispose();
	FinishUploads();
	EXPECT_EQ(server.requests("/disposed").size(), 2u);
}

TEST_F(NetworkingTest, AChangeIsNotMadeInTheNameOfTheNextPlayer) {
	server.Answer("PUT", "/own", {.isDropped = true});
	server.Answer("POST", "/own", {.status = 503});
	std::multiset<std::string> errors;
	for (const HTTPMethod method : {HTTPMethod::Put, HTTPMethod::Put, HTTPMethod::Post})
		networking->SendRequest<JsonValue>(method, server.url("/own"), {}, Coins{}, {}, {},
			[&](const auto& response) { errors.insert(response.error.value().message); });
	// Without frames, so that nothing is repeated before both have failed.
	ASSERT_TRUE(RunUntil([&] { return log.Count(LogKind::Information, "Will retry") == 2; }));
	networking->SetPlatformHeader(PlatformServiceHosts::PlayerIdHeader, "other");
	ASSERT_TRUE(StepUntil([&] { return errors.size() == 3; }));
	EXPECT_EQ(errors.count("The player has changed"), 2u);
	EXPECT_EQ(errors.count("The player has changed (a response was lost, so the service may have done it)"), 1u);
	EXPECT_EQ(server.requests("/own").size(), 2u);
}

TEST_F(NetworkingTest, TheCauseOfAnOutageIsLoggedOnce) {
	const auto answer = networking->SendRequestAsync<Coins>(HTTPMethod::Get, "http://127.0.0.1:1/coins");
	ASSERT_TRUE(StepUntil([&] { return answer.isEnded(); }));
	EXPECT_EQ(answer.Wait().result().error->message, "ConnectionError");
	EXPECT_EQ(
		log.Count(LogKind::Warning, "No usable response from 127.0.0.1: Failed to connect to 127.0.0.1 port 1"), 1);
}

TEST_F(NetworkingTest, ATimeOutEndsTheRequest) {
	server.Answer("GET", "/slow", {.body = "{}", .delay = 3});
	const Response response = Send(HTTPMethod::Get, "/slow", {{.requestTimeoutInSeconds = 1}});
	EXPECT_EQ(response.statusCode, static_cast<int>(NetworkError::Timeout));
	EXPECT_EQ(response.error->message, "ConnectionError");
	EXPECT_EQ(server.requests().size(), 1u);
}

TEST_F(NetworkingTest, AnswersRequestsThatCannotBeSent) {
	const struct {
		const char* url;
		std::int32_t statusCode;
	} cases[] = {{"", 0}, {"/accounts", 0}, {"https:///accounts", 0}, {"no address", -1}, {"http://a b/", -1}};
	for (const auto& each : cases) {
		std::vector<Response> responses;
		networking->SendRequest<Coins>(
			HTTPMethod::Get, each.url, {}, {}, {}, {}, [&](const Response& r) { responses.push_back(r); });
		EXPECT_TRUE(responses.empty()) << each.url;
		engine.Step(0.1);
		ASSERT_EQ(responses.size(), 1u) << each.url;
		EXPECT_EQ(responses[0].statusCode, each.statusCode) << each.url;
		EXPECT_TRUE(responses[0].error && !responses[0].data);
	}
	const Response injected = Send(HTTPMethod::Get, "/", {}, {}, {}, {{"X-Own", "a\r\nEvil: b"}});
	EXPECT_EQ(injected.statusCode, -1);
	EXPECT_TRUE(server.requests().empty());
}

TEST_F(NetworkingTest, RefusesWrongRequestsAtOnce) {
	const auto refusal = [&](HTTPMethod method, RequestBody body) {
		std::string message;
		networking->SendRequest<Coins>(
			method, server.url(), {}, std::move(body), {}, {}, [&](const Response& response) {
				EXPECT_EQ(response.statusCode, -1);
				message = response.error->message;
			});
		return message;
	};
	EXPECT_EQ(refusal(HTTPMethod::Get, Coins{}), "GET method does not allow payload");
	EXPECT_EQ(refusal(HTTPMethod::Unknown, {}), "Invalid HTTP method");
	networking->SendRequest<Coins>(HTTPMethod::Unknown, server.url());
}

TEST_F(NetworkingTest, MeasuresEveryAttempt) {
	server.Answer("GET", "/missing", {.status = 404});
	{
		const Backdating sleep(DateTime::UtcNow().AddHours(-8)); // as when the app learns that the machine has slept
		networking->SendRequest<Coins>(HTTPMethod::Get, server.url("/missing"));
	}
	ASSERT_TRUE(StepUntil(
		[&] { return telemetry->At("velmora.platform.sdk.networking.request_duration")->samples.size() == 1; }));
	const auto& samples = telemetry->At("velmora.platform.sdk.networking.request_duration")->samples;
	EXPECT_GT(samples[0].value, 0);
	EXPECT_LT(samples[0].value, TimeSpan::FromHours(1).totalMilliseconds());
	EXPECT_EQ(samples[0].tags.At("service_host"), "127.0.0.1");
	EXPECT_EQ(samples[0].tags.At("status_code"), "404");
	EXPECT_EQ(samples[0].tags.At("success"), "False");
}

TEST_F(NetworkingTest, KeepsQueryValuesOutOfTheLog) {
	server.Answer("GET", "*", {.body = "{}"});
	Send(HTTPMethod::Get, "/login?signature=secret1", {}, {}, {{"token", "secret2"}});
	EXPECT_TRUE(log.Has(LogKind::Information, "/login?signature=...&token=...\""));
	EXPECT_FALSE(log.Has(LogKind::Information, "secret"));
}

TEST_F(NetworkingTest, WorkersMayAskAndTheAnswerComesOnTheMainThread) {
	server.Answer("GET", "/coins", {.body = R"({"amount":7})"});
	int amount = 0;
	std::thread([&] {
		networking->SendRequest<Coins>(
			HTTPMethod::Get, server.url("/coins"), {}, {}, {}, {}, [&](const Response& response) {
				if (MainThread::isCurrent()) amount = response.data->amount;
			});
	}).join();
	EXPECT_TRUE(StepUntil([&] { return amount != 0; }));
	EXPECT_EQ(amount, 7);
}

TEST_F(NetworkingTest, AfterDisposalNobodyIsAnswered) {
	server.Answer("GET", "/down", {.status = 500});
	server.Answer("GET", "/last", {.body = R"({"amount":1})"});
	const auto disposed = std::make_shared<std::latch>(1);
	server.AnswerBy("GET", "/slow", [disposed](const TestRequest&) {
		disposed->wait();
		return TestAnswer{.body = R"({"amount":1})"};
	});
	int answers = 0;
	const auto count = [&](const Response&) { ++answers; };
	networking->SendRequest<Coins>(HTTPMethod::Get, server.url("/slow"), {}, {}, {}, {}, count);
	const auto awaited = networking->SendRequestAsync<Coins>(HTTPMethod::Get, server.url("/slow"));
	EXPECT_TRUE(StepUntil([&] { return server.requests("/slow").size() == 2; }));
	networking->SendRequest<Coins>(HTTPMethod::Get, server.url("/down"), {}, {}, {}, {}, count);
	ASSERT_TRUE(StepUntil([&] { return log.Has(LogKind::Information, "Will retry"); }));
	networking->Dispose();
	disposed->count_down();
	EXPECT_THROW(awaited.Wait().result(), Cancelled);
	EXPECT_THROW(networking->SendRequestAsync<Coins>(HTTPMethod::Get, server.url("/slow")).Wait().result(), Cancelled);
	const std::size_t sent = server.requests("/down").size();
	for (int i = 0; i < 100; ++i) engine.Step(0.1);
	// By the time a later request is answered, so would be the earlier ones.
	networking = MakeNetworking();
	EXPECT_EQ(Send(HTTPMethod::Get, "/last").statusCode, 200);
	EXPECT_EQ(answers, 0);
	EXPECT_EQ(server.requests("/down").size(), sent);
}

TEST_F(NetworkingTest, AnObserverOfARequestMayDispose) {
	server.Answer("PUT", "*", {.body = "{}"});
	int answers = 0;
	const std::function<void(const PlatformNetworkResponse<JsonValue>&)> receivers[] = {
		{}, [&](const auto&) { ++answers; }};
	for (const auto& receiver : receivers) {
		int requests = 0;
		networking->onRequest().Bind([&](const auto&) {
			if (++requests == 2) networking->Dispose();
		});
		// The second waits for the first.
		for (int i = 0; i < 2; ++i)
			networking->SendRequest<JsonValue>(HTTPMethod::Put, server.url("/coins"), {}, Coins{}, {}, {}, receiver);
		ASSERT_TRUE(StepUntil([&] { return requests == 2; }));
		networking = MakeNetworking();
	}
	EXPECT_EQ(answers, 0);
}

TEST_F(NetworkingTest, WhatMayBeDoneIsNotDoneAgain) {
	using enum Repetition;
	const std::pair<TestAnswer, bool> cases[] = {{{.isDropped = true}, true}, {{.body = "{}", .isCut = true}, true},
		{{.status = 502}, true}, {{.status = 524}, true}, {{.status = 503}, false}, {{.status = 500}, false}};
	for (const auto& [first, isLost] : cases) {
		for (const Repetition repetition : {DoesItAgain, IsHarmless, UndoesOthers}) {
			const std::string path = Format("/buy/{0}{1}{2}", first.status, first.isCut, static_cast<int>(repetition));
			SCOPED_TRACE(path);
			server.Answer("POST", path, first);
			server.Answer("POST", path, {.status = 409});
			const auto answer = networking->SendRequestAsync<Coins>(
				{.method = HTTPMethod::Post, .url = server.url(path), .repetition = repetition});
			EXPECT_TRUE(StepUntil([&] { return answer.isEnded(); }));
			const Response response = answer.Wait().result();
			const bool isRepeated = repetition == IsHarmless || (repetition == DoesItAgain && !isLost);
			EXPECT_EQ(response.statusCode == 409, isRepeated);
			EXPECT_EQ(response.wasLost, isLost);
			EXPECT_EQ(response.error->message.contains("the service may have done it"), isLost);
		}
	}
}

TEST(RetryPolicyTest, WaitsLongerEachTimeWithinTheOptions) {
	const PlatformEngineWebRequestResponse down{.statusCode = 500, .isError = true};
	const auto waits = [&](const PlatformNetworkingOptions& options) {
		std::string text;
		for (std::int32_t attempt = 1; attempt <= 5; ++attempt) {
			const RetryDecision decision = DecideRetry(down, options, Repetition::DoesItAgain, attempt);
			text += decision.waitInSeconds ? std::to_string(*decision.waitInSeconds) + " " : "end ";
		}
		return text;
	};
	EXPECT_EQ(waits({}), "2 4 8 16 end ");
	EXPECT_EQ(waits({.exponentialBackoffRetryIntervalInSeconds = 3}), "6 12 24 48 end ");
	EXPECT_EQ(waits({.maxRetryIntervalInSeconds = 5}), "2 4 5 5 end ");
	EXPECT_EQ(waits({.exponentialBackoffRetryIntervalInSeconds = -1, .exponentialBackoffMaxAttempts = 2}),
		"0 end end end end ");
	EXPECT_EQ(waits({.exponentialBackoffMaxAttempts = 0}), "end end end end end ");
	EXPECT_GT(
		*DecideRetry(down, {.exponentialBackoffMaxAttempts = 99}, Repetition::DoesItAgain, 60).waitInSeconds, 1000000);
}

TEST(RetryPolicyTest, RepeatsOnlyWhatMayStillSucceed) {
	const struct {
		PlatformEngineWebRequestResponse response;
		bool isRepeated;
	} cases[] = {
		{{.statusCode = 200}, false},
		{{.statusCode = 500, .errorMessage = "odd"}, false},
		{{.statusCode = 0, .isError = true}, true},
		{{.statusCode = 0, .isError = true, .isTimeout = true}, false},
		{{.statusCode = 399, .isError = true}, true},
		{{.statusCode = 400, .isError = true}, false},
		{{.statusCode = 499, .isError = true}, false},
		{{.statusCode = 500, .isError = true}, true},
	};
	for (const auto& each : cases)
		EXPECT_EQ(DecideRetry(each.response, {}, Repetition::IsHarmless, 1).waitInSeconds.has_value(), each.isRepeated)
			<< each.response.statusCode;
}

TEST(RequestUriTest, AppendsToTheOwnQueryFromTheLastNameToTheFirst) {
	const auto with = [](const char* url, const HttpFields& query) {
		RequestUri uri(url);
		uri.AddQuery(query);
		return uri.ToText();
	};
	const HttpFields ab{{"a", "1"}, {"b", "2"}};
	EXPECT_EQ(with("https://Host.example/p?x=1#part", ab), "https://Host.example/p?x=1&b=2&a=1");
	EXPECT_EQ(with("https://host.example", ab), "https://host.example?b=2&a=1");
	EXPECT_EQ(
		with("https://host.example/%2F ü", {{"a", "1"}, {"A", "2"}}), "https://host.example/%2F%20%C3%BC?a=1,%202");
	EXPECT_EQ(RequestUri("https://Host.Example:8080/p").host(), "host.example");
}
