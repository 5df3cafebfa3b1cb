#pragma once

#include "game/account/FakePlatformPlayer.h"
#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/events/GameRestartEvent.h"
#include "game/rules/AppDateTime.h"
#include "game/save/CompressedSaveData.h"
#include "game/save/SaveData.h"
#include "kit/GameLog.h"
#include "kit/RunUntil.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "kit/TestServer.h"
#include "velmora/base/records/Record.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <atomic>
#include <mutex>

// The cloud-save service with one document. It answers fetches and publishes with an error when told to, and holds its
// answers back while isSlow.
class TestCloud : public IPlatformCloudSave {
public:
	void FetchDocument(
		const std::string& id, std::function<void(const CloudSaveDocument&)> success, ErrorCallback error) override {
		++fetches;
		Answer([this, id, success, error] {
			if (fetchError != 0)
				error({fetchError, "no fetch"});
			else if (!document)
				error({404, "no document"});
			else
				success({id, version, *document});
		});
	}
	void PublishDocument(const std::string& id, JsonValue body,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error,
		const std::string&) override {
		Answer([this, id, success, error, body = std::move(body)] {
			if (publishError != 0) return error({publishError, "no publish"});
			if (refusals > 0 && refusals-- > 0) return error({503, "unavailable for a moment"});
			document = body;
			++publishes;
			success({id, ++version});
		});
	}
	void AnswerAll() {
		std::unique_lock lock(mutex);
		auto due = std::exchange(held, {});
		lock.unlock();
		for (const auto& answer : due) answer();
	}
	std::size_t heldCount() {
		const std::lock_guard lock(mutex);
		return held.size();
	}

	void Put(const SaveData& save) {
		document = ToJsonValue(CompressedSaveData(save, CompressionMethod::Brotli));
		++version;
	}
	SaveData Published() { return FromJson<CompressedSaveData>(*document).Decompress(); }

	std::optional<JsonValue> document;
	std::int64_t version = 5;
	std::atomic<int> fetches = 0;
	std::atomic<int> publishes = 0;
	int fetchError = 0;
	int publishError = 0;
	std::atomic<int> refusals = 0; // of the next publishes
	std::atomic<bool> isSlow = false;

private:
	void Answer(std::function<void()> answer) {
		if (!isSlow) return answer();
		const std::lock_guard lock(mutex);
		held.push_back(std::move(answer));
	}

	std::mutex mutex;
	std::vector<std::function<void()>> held;
};

// A device that is offline until Connect, its clocks in the test's hands, and an engine whose time passes only in Pass.
class SaveFixture : public testing::Test {
protected:
	SaveFixture() {
		device.reachable = Reachability::NotReachable;
		server.AnswerBy(
			"GET", "/", [this](const TestRequest&) { return TestAnswer{.status = probeStatus, .delay = probeDelay}; });
		Files::WriteAllText(Files::Join(folder.path(), "network.json"), R"({"ServerUrl":")" + server.url("/") + "\"}");
		Catalogue::Open({"content", folder.path()});
		AppDateTime::SetSource([this] { return now; });
		PlatformAuthenticationHandler::ResetAuthentication();
	}
	~SaveFixture() override {
		NetworkConnection::StopNetworkConnectionChecks();
		GameRestartEvent::Dispose();
		AppStateChangedEvent::Dispose();
		AppDateTime::SetSource({});
		PlatformAuthenticationHandler::ResetAuthentication();
	}

	// Frames without time, until the test holds.
	[[nodiscard]] bool RunUntil(const std::function<bool()>& test) { return StepUntil(engine, 0, test); }
	void Pass(double seconds) {
		for (int frame = 0; frame < 10; ++frame) {
			runningTime += seconds / 10;
			engine.Step(seconds / 10);
		}
	}
	void Connect() {
		device.reachable = Reachability::ReachableViaLocalAreaNetwork;
		NetworkConnection::StartNetworkConnectionChecks();
		// The state may stem from an earlier test; this line does not.
		const std::size_t before = log.lines.size();
		ASSERT_TRUE(RunUntil([&] {
			return std::find(log.lines.begin() + static_cast<std::ptrdiff_t>(before), log.lines.end(),
					   "debug: Connected to internet") != log.lines.end();
		}));
	}
	// The account is new if the cloud holds nothing of it.
	void SignIn(const std::string& accountId) {
		authentication->Authenticate(
			{std::make_shared<FakePlatformPlayer>(accountId, "token"), {}, !cloud->document.has_value()});
	}

	TestFolder folder;
	TestDevice device;
	std::atomic<int> probeStatus = 200;
	std::atomic<double> probeDelay = 0;
	TestServer server;
	GameLog log;
	TestClock clock;
	DateTime& now = clock.now;
	double& runningTime = clock.running;
	std::shared_ptr<TestCloud> cloud = std::make_shared<TestCloud>();
	std::shared_ptr<PlatformAuthenticationHandler> authentication = Make<PlatformAuthenticationHandler>();
	Engine engine;
};
