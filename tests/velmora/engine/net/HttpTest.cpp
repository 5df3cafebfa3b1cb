/*
 * Sends real requests to servers inside the test and checks both what arrives there and what the
 * caller is told. An answer reaches its callback on the main thread, when posted work is run,
 * while Wait blocks for it without that. The tests cover connections, redirects, failures, files
 * of the app and the lifetime of requests. There is no engine here, so whoever needs callbacks has
 * to run the posted work, as the fixture's helper does.
 */
#include "velmora/engine/net/Http.h"

#include "kit/RunUntil.h"
#include "kit/TestDatagramServer.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "kit/TestServer.h"
#include "velmora/base/Exception.h"
#include "velmora/base/bytes/Compression.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/HttpTransport.h"
#include "velmora/engine/net/Origin.h"
#include "velmora/engine/net/Udp.h"
#include "velmora/engine/net/Uploads.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <gtest/gtest.h>
#include <openssl/crypto.h>

class HttpTest : public testing::Test {
protected:
	// Send checks that callbacks run on this thread, so it has to be claimed as the main thread
	// first.
	HttpTest() { MainThread::Claim(); }

	// Returns the answer once it has come, and fails if it came inside the call or twice. Posted
	// work is run once more after the first answer so that a second would be noticed.
	HttpResponse Send(HttpRequest& request) {
		HttpResponse received;
		int times = 0;
		request.Send([&](const HttpResponse& response) {
			EXPECT_TRUE(MainThread::isCurrent());
			received = response;
			++times;
		});
		EXPECT_EQ(times, 0) << "answered inside the call";
		EXPECT_TRUE(RunUntil([&] { return times > 0; }));
		MainThread::RunPosted();
		EXPECT_EQ(times, 1);
		return received;
	}
	HttpResponse Get(const std::string& address) {
		HttpRequest request(address);
		return Send(request);
	}

	TestServer server;
};

TEST_F(HttpTest, SendsWhatWasSet) {
	server.Answer("PATCH", "/a", {.body = "done", .headers = {{"X-Kind", "test"}}});
	// The escapes stand for a comma and a space, so the server must read "1, 2".
	HttpRequest request(server.url("/a?x=1%2C%202"), "PATCH");
	request.SetHeader("Content-Type", "application/json");
	request.SetHeader("X-Id", "old");
	// Names are compared without regard to case, so this replaces the value "old" instead of
	// adding a second header.
	request.SetHeader("x-id", "new");
	request.SetHeader("X-Empty", "");
	// The length is given because the text holds a zero byte, at which a plain C string would end.
	request.SetBody(std::string("a\0b", 3));
	const HttpResponse response = Send(request);

	EXPECT_EQ(response.outcome, HttpOutcome::Success);
	EXPECT_EQ(response.status, 200);
	EXPECT_EQ(response.error, "");
	EXPECT_EQ(response.body, "done");
	EXPECT_EQ(response.Header("x-kind"), "test");
	const TestRequest sent = server.requests().at(0);
	EXPECT_EQ(sent.method, "PATCH");
	EXPECT_EQ(sent.Parameter("x"), "1, 2");
	EXPECT_EQ(sent.Header("X-Id"), "new");
	EXPECT_TRUE(sent.HasHeader("X-Empty"));
	EXPECT_EQ(sent.Header("Content-Type"), "application/json");
	EXPECT_EQ(sent.body, std::string("a\0b", 3));
}

TEST_F(HttpTest, APostWithoutBodyIsSent) {
	server.Answer("POST", "/a", {});
	HttpRequest request(server.url("/a"), "POST");
	EXPECT_TRUE(Send(request).isSuccess());
	EXPECT_EQ(server.requests().at(0).Header("Content-Length"), "0");
	EXPECT_FALSE(server.requests().at(0).HasHeader("Content-Type"));
}

TEST_F(HttpTest, OnlyWhatChangesNothingIsSentAgainWhenAKeptConnectionBreaks) {
	for (const char* method : {"GET", "POST"}) {
		server.Answer("GET", "/before", {.isKeptAlive = true});
		// The first request to /a is dropped and the second answered. The request to /before
		// leaves a connection open for it to use.
		server.Answer(method, "/a", {.isDropped = true});
		server.Answer(method, "/a", {});
		Get(server.url("/before"));
		HttpRequest request(server.url("/a"), method);
		const HttpResponse response = Send(request);
		// A POST may have taken effect before the connection broke, so it fails instead of being
		// repeated, yet counts as sent.
		EXPECT_EQ(response.isSuccess(), request.method() == "GET");
		EXPECT_TRUE(response.wasSent);
	}
	// Two for the GET, which was repeated, and one for the POST.
	EXPECT_EQ(server.requests("/a").size(), 3u);
	EXPECT_FALSE(Get("http://127.0.0.1:1/").wasSent);
}

// Such a connection is dead, but nobody says so: a request on it would hang until its timeout.
TEST_F(HttpTest, NoConnectionIsKeptThroughSleepOrToAnotherNetwork) {
	TestDevice device;
	// The server has a thread for each connection.
	server.AnswerBy("GET", "/", [](const TestRequest&) {
		// Counts per thread and so per connection: "2" means that the connection was used again,
		// "1" that it is new.
		thread_local int requests = 0;
		return TestAnswer{.body = std::to_string(++requests), .isKeptAlive = true};
	});
	const auto requestsOnConnection = [this] { return Get(server.url("/")).body; };
	EXPECT_EQ(requestsOnConnection(), "1");
	EXPECT_EQ(requestsOnConnection(), "2");
	// Moves device.up on by 40 seconds between two requests, which must be enough to give up the
	// kept connection. The next change is one of address, with no time passing.
	device.up += TimeSpan::FromSeconds(40);
	EXPECT_EQ(requestsOnConnection(), "1");
	device.addresses = "198.51.100.1";
	EXPECT_EQ(requestsOnConnection(), "1");
	EXPECT_EQ(requestsOnConnection(), "2");
}

TEST_F(HttpTest, TellsFailuresApart) {
	server.Answer("GET", "/missing", {.status = 404, .body = "why"});
	server.Answer("GET", "/broken", {.status = 500});
	server.Answer("GET", "/cut", {.body = "half", .isCut = true});
	server.Answer("GET", "/garbage", {.verbatim = "what?\r\n\r\n"});
	server.Answer("GET", "/packed", {.body = CompressGZip("text"), .headers = {{"Content-Encoding", "gzip"}}});
	server.Answer("GET", "/unreadable", {.body = "no gzip at all", .headers = {{"Content-Encoding", "gzip"}}});
	server.Answer("GET", "/loop", {.status = 302, .headers = {{"Location", "/loop"}}});
	server.Answer("GET", "/nowhere", {.status = 302});
	server.Answer("GET", "/brotli", {.body = CompressBrotli("text"), .headers = {{"Content-Encoding", "br"}}});
	// 65 MiB, which is refused as it is and also when packed: the small gzip counts by what it
	// unpacks to.
	const std::string huge(65 << 20, 'a');
	const std::string bomb = CompressGZip(huge);
	server.Answer("GET", "/huge", {.body = huge});
	server.Answer("GET", "/bomb", {.body = bomb, .headers = {{"Content-Encoding", "gzip"}}});
	// The first 500 bytes of a valid gzip, so unpacking begins well and then runs out of data.
	server.Answer("GET", "/halfPacked", {.body = bomb.substr(0, 500), .headers = {{"Content-Encoding", "gzip"}}});
	// An answer that came but cannot be used keeps its status and loses its body. Without a usable
	// answer the status is 0, which also holds for addresses that cannot be used and for a
	// redirect that leads to itself. A redirect without a Location is reported as the 302 it is.
	const struct {
		std::string address;
		HttpOutcome outcome;
		int status;
		const char* body;
	} cases[] = {
		{server.url("/missing"), HttpOutcome::ProtocolError, 404, "why"},
		{server.url("/broken"), HttpOutcome::ProtocolError, 500, ""},
		{server.url("/cut"), HttpOutcome::ConnectionError, 0, ""},
		{server.url("/garbage"), HttpOutcome::ConnectionError, 0, ""},
		{server.url("/packed"), HttpOutcome::Success, 200, "text"},
		{server.url("/unreadable"), HttpOutcome::DataProcessingError, 200, ""},
		{server.url("/brotli"), HttpOutcome::Success, 200, "text"},
		{server.url("/huge"), HttpOutcome::DataProcessingError, 200, ""},
		{server.url("/bomb"), HttpOutcome::DataProcessingError, 200, ""},
		{server.url("/halfPacked"), HttpOutcome::DataProcessingError, 200, ""},
		{server.url("/nowhere"), HttpOutcome::ProtocolError, 302, ""},
		{server.url("/loop"), HttpOutcome::ConnectionError, 0, ""},
		{"http://127.0.0.1:1/", HttpOutcome::ConnectionError, 0, ""},
		{"no address", HttpOutcome::ConnectionError, 0, ""},
		{"ftp://127.0.0.1/", HttpOutcome::ConnectionError, 0, ""},
		{"", HttpOutcome::ConnectionError, 0, ""},
	};
	for (const auto& each : cases) {
		const HttpResponse response = Get(each.address);
		EXPECT_EQ(response.outcome, each.outcome) << each.address;
		EXPECT_EQ(response.status, each.status) << each.address;
		EXPECT_EQ(response.body, each.body) << each.address;
		// The error text is empty exactly when the request succeeded.
		EXPECT_EQ(response.error.empty(), response.isSuccess()) << each.address;
	}
}

TEST_F(HttpTest, TimeRunsOutInRealTime) {
	server.Answer("GET", "/slow", {.delay = 30});
	HttpRequest request(server.url("/slow"));
	request.SetTimeout(1);
	const HttpResponse response = Send(request);
	EXPECT_EQ(response.outcome, HttpOutcome::ConnectionError);
	EXPECT_EQ(response.error, "Request timeout");
}

TEST_F(HttpTest, RedirectsKeepAccountTokensAndHostHeadersAtTheirHost) {
	TestServer other;
	other.Answer("GET", "/end", {.body = "end"});
	// A 302 turns the POST into a GET without a body, while a 307 repeats method and body.
	server.Answer("POST", "/away", {.status = 302, .headers = {{"Location", other.url("/end")}}});
	server.Answer("POST", "/here", {.status = 307, .headers = {{"Location", "/end"}}});
	server.Answer("POST", "/end", {});
	for (const char* path : {"/away", "/here"}) {
		HttpRequest request(server.url(path), "POST");
		request.SetHeader("Velmora-Platform-Player-Token", "secret");
		request.SetHeader("Authorization", "secret");
		request.SetHeader("X-Other", "1");
		// A host header stays with the first host even though its name is not a known account
		// header, unlike X-Other, which goes along.
		request.SetHostHeader("X-Player", "7");
		request.SetBody("body");
		EXPECT_TRUE(Send(request).isSuccess()) << path;
	}
	const TestRequest away = other.requests("/end").at(0);
	// Joined, so that either of the two would show.
	EXPECT_EQ(away.Header("Velmora-Platform-Player-Token") + away.Header("Authorization"), "");
	EXPECT_EQ(away.Header("X-Other"), "1");
	EXPECT_FALSE(away.HasHeader("X-Player"));
	EXPECT_EQ(away.body, "");
	// The same headers do reach the new path, because the redirect stays on the first server.
	const TestRequest here = server.requests("/end").at(0);
	EXPECT_EQ(here.Header("Velmora-Platform-Player-Token"), "secret");
	EXPECT_EQ(here.Header("X-Player"), "7");
	EXPECT_EQ(here.body, "body");

	// An account token is refused over plain http to another machine, whatever the server would
	// answer.
	HttpRequest plain("http://192.0.2.1/");
	plain.SetHeader("Velmora-Platform-Player-Token", "secret");
	EXPECT_NE(Send(plain).error.find("only over https"), std::string::npos);
}

TEST_F(HttpTest, RedirectsTakeNoBodyToAnotherHost) {
	TestServer other;
	// Both codes demand that the body be sent again, so the request has to fail rather than take
	// it to another server.
	for (const int status : {307, 308}) {
		const std::string path = "/" + std::to_string(status);
		server.Answer("POST", path, {.status = status, .headers = {{"Location", other.url("/")}}});
		HttpRequest request(server.url(path), "POST");
		request.SetBody("token");
		EXPECT_FALSE(Send(request).isSuccess());
	}
	EXPECT_TRUE(other.requests().empty());
}

TEST(Origin, IsSecureOverHttpsAndOnThisMachineOnly) {
	// The whole range 127.x.x.x is this machine, as are localhost and ::1.
	for (const char* url : {"https://a.test/", "http://localhost:1/", "http://127.9.0.1/", "http://[::1]/"}) {
		EXPECT_TRUE(Origin(url).isSecure()) << url;
	}
	// The host must match as a whole and not by how it begins. What stands before an @ is a user
	// name, so the fifth-last kind of match, on the start of the text, would be wrong.
	for (const char* url : {"http://127.evil.test/", "http://127.0.0.1.evil.test/", "http://127.0.0.1@evil.test/",
			 "http://localhost.evil.test/", "http://128.0.0.1/", ""}) {
		EXPECT_FALSE(Origin(url).isSecure()) << url;
	}
}

TEST_F(HttpTest, RefusesHeadersThatWouldAddOthers) {
	HttpRequest request(server.url());
	// A line break would end this header and begin another, and a colon would end the name early.
	// Each is refused when it is set, before anything is sent.
	EXPECT_THROW(request.SetHeader("X-Id", "1\r\nX-Evil: 1"), ArgumentException);
	EXPECT_THROW(request.SetHeader("X-Id:", "1"), ArgumentException);
	EXPECT_THROW(request.SetMethod("GET / HTTP/1.1\r\n"), ArgumentException);
}

TEST_F(HttpTest, ReadsFilesOfTheAppOnly) {
	TestFolder folder;
	const std::string path = Files::Join(Folders::Current().persistent, "a b.txt");
	Files::WriteAllText(path, "text");
	const std::string address = "file://" + Folders::Current().persistent;
	// The escape is decoded before the file is looked up, as its name holds a space.
	EXPECT_EQ(Get(address + "/a%20b.txt").body, "text");
	EXPECT_EQ(Get(address + "/none").status, 404);
	// A path outside the app's folders gives 403, also when it starts inside and climbs out by
	// dots. A missing file inside gives 404.
	EXPECT_EQ(Get("file:///etc/hostname").status, 403);
	EXPECT_EQ(Get(address + "/../../../etc/hostname").status, 403);
	HttpRequest writing(address + "/a%20b.txt", "PUT");
	writing.SetBody("other");
	// Files can be read this way but not written, and the old text must still be there.
	EXPECT_EQ(Send(writing).status, 403);
	EXPECT_EQ(Files::ReadAllText(path), "text");
}

TEST_F(HttpTest, ReleasedRequestsStaySilent) {
	server.Answer("GET", "/slow", {.delay = 30});
	server.Answer("GET", "/a", {.body = "a"});
	// Both callbacks hold a copy, so a count of 1 at the end proves that they were freed with
	// their requests.
	auto held = std::make_shared<int>(1);
	auto slow = std::make_unique<HttpRequest>(server.url("/slow"));
	slow->Send([held](const HttpResponse&) { ADD_FAILURE(); });
	auto answered = std::make_unique<HttpRequest>(server.url("/a"));
	answered->Send([held](const HttpResponse&) { ADD_FAILURE(); });
	// The done flag needs no frame: a caller may block on it.
	EXPECT_EQ(answered->Wait().body, "a");
	slow.reset();
	answered.reset();
	EXPECT_EQ(held.use_count(), 1);

	auto own = std::make_unique<HttpRequest>(server.url("/a"));
	std::string body;
	own->Send([&](const HttpResponse& response) {
		// The callback destroys its own request. The answer and the captured references are used
		// afterwards, so both must outlive it.
		own.reset();
		body = response.body;
	});
	EXPECT_TRUE(RunUntil([&] { return !body.empty(); }));
}

TEST_F(HttpTest, ManyRequestsAtOnceAllEnd) {
	server.AnswerBy("GET", "/*", [](const TestRequest& request) { return TestAnswer{.body = request.path}; });
	std::vector<HttpRequest> requests;
	int right = 0;
	for (int i = 0; i < 50; ++i) {
		const std::string path = "/" + std::to_string(i);
		// The vector grows without a reserve and moves requests that are already under way; their
		// callbacks must still arrive. The path is captured by value because it ends with each
		// round.
		requests.emplace_back(server.url(path)).Send([&right, path](const HttpResponse& response) {
			right += response.body == path;
		});
	}
	EXPECT_TRUE(RunUntil([&] { return right == 50; })) << right;
}

TEST_F(HttpTest, AClosingTransportLeavesNobodyWaiting) {
	server.Answer("GET", "/slow", {.delay = 30});
	HttpRequest request;
	{
		// The transport lives only in this block, while the request outlives it. Waiting until the
		// server has seen the request makes sure that it is under way when the transport closes.
		Replaced<IHttpTransport> transport(IHttpTransport::MakeDefault());
		request.SetUrl(server.url("/slow"));
		request.Send();
		EXPECT_TRUE(RunUntil([&] { return !server.requests().empty(); }));
	}
	EXPECT_EQ(request.Wait().outcome, HttpOutcome::ConnectionError);
}

TEST_F(HttpTest, TasksWaitForAnswers) {
	server.Answer("GET", "/a", {.body = "a"});
	server.Answer("GET", "/slow", {.delay = 30});
	Task<HttpResponse> task = GetHttp(server.url("/a"));
	EXPECT_TRUE(RunUntil([&] { return task.isEnded(); }));
	EXPECT_EQ(task.result().body, "a");

	CancellationSource source;
	Task<HttpResponse> slow = GetHttp(server.url("/slow"), source.token());
	source.Cancel();
	// Cancelling ends the task at once, without any posted work being run.
	EXPECT_EQ(slow.outcome(), TaskOutcome::Cancelled);
}

TEST(Udp, ExchangesOneDatagram) {
	TestDatagramServer server([](const std::string& message) -> std::optional<std::string> {
		// No answer at all, so that the caller runs into its timeout of 0.1 seconds.
		if (message == "silence") return std::nullopt;
		return message + "!";
	});
	EXPECT_EQ(ExchangeDatagram("localhost", server.port(), "time", 5), "time!");
	EXPECT_THROW(ExchangeDatagram("127.0.0.1", server.port(), "silence", 0.1), TimeoutException);
	EXPECT_THROW(ExchangeDatagram("no host", 123, "", 1), Exception);
}

TEST_F(HttpTest, TheLastUploadsArriveWithoutAFrame) {
	server.Answer("POST", "/save", {});
	HttpRequest upload(server.url("/save"), "POST");
	// The upload is two steps away when FinishUploads is called: a worker must first post to the
	// main thread, and that work then sends it. All three have to be followed through inside the
	// one call.
	WorkerPool::Start([&] { MainThread::Post([&] { upload.Send(); }); });
	FinishUploads();
	EXPECT_TRUE(upload.isDone());
	EXPECT_EQ(server.requests("/save").size(), 1u);
}

// A thread may still be in the middle of a handshake.
TEST(OpenSSLTest, IsNotCleanedUpAtTheEndOfTheProcess) {
	// This style starts the test program anew for the child, instead of going on from a copy of a
	// process that has threads.
	GTEST_FLAG_SET(death_test_style, "threadsafe");
	const auto end = [] {
		::OPENSSL_atexit([] { std::_Exit(1); });
		// Were OpenSSL cleaned up at exit, its handler would end the child with 1, so a code of 0
		// shows that it was not.
		std::exit(0);
	};
	EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}
