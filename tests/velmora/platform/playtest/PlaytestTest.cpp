/*
 * Runs the playtest recorder from trigger events through captured frames to the upload, against
 * local services and on a device and clock that the tests control. An experiment is added first,
 * Launch() then starts a platform, and analytics events start, stop or abort a recording. Archives
 * and their state lie in a cache folder until they are uploaded. That folder outlives the
 * platform, so a further Launch() shows how the next start deals with what was left.
 */
#include "kit/FullDisk.h"
#include "kit/OnlineFixture.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "services/PlaytestService.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/ui/Input.h"
#include "velmora/platform/playtest/PlaytestManager.h"
#include "velmora/platform/playtest/capture/ScreenCaptureRecorder.h"
#include "velmora/platform/playtest/upload/AWSS3Uploader.h"

using namespace velmora::Playtests;
using testing::ElementsAre;

namespace {

constexpr const char* ChunkPerFrame = R"("min_duration":0,"max_duration":0,"chunk_length":1)";

// Shared by the platforms of a test, so the counts add up over several launches.
struct SentEvents : IAnalyticsLogger {
	void LogEvent(const std::string& name, const AnalyticsParameters&, bool) override { ++counts[name]; }
	std::map<std::string, int> counts;
};

class PlaytestTest : public OnlineFixture {
protected:
	void AddExperiment(const std::string& attributes = R"("min_duration":0,"max_duration":0)",
		const std::string& ids = R"("id":"e","RecordingId":"r")") {
		// "go" needs the level "1" to start a recording. "stop" and "abort" ask for no parameters
		// and match whatever they are sent with.
		services.Get<PlaytestService>()->AddExperiment("{" + ids +
			R"(,"triggers":{"go":{"level":"1"}},"stoppers":{"stop":null},"aborters":{"abort":{}},"attrs":{)" +
			attributes + "}}");
	}
	void Launch() {
		SignIn(Builder().WithAnalytics().WithPlaytest());
		platform->analytics->AddLogger(events);
	}
	void Send(const std::string& name, const std::string& level = "1") {
		platform->analytics->SendEvent(name, {{"level", level}});
	}
	int Count(const std::string& status) { return events->counts["Playtest:" + status]; }
	// Events match nothing until the experiments have arrived. The first frame is recorded on return.
	void Record() {
		// Earlier recordings are in the count already, so the wait is for one more than before.
		const int before = Count("RecordingStarted");
		WaitFor([&] {
			if (Count("RecordingStarted") > before) return true;
			Send("go");
			// Sent twice in a row on purpose: the second must not start another recording, and
			// tests that expect a count of one rely on it.
			Send("go");
			return false;
		});
	}
	void Play(int frames) {
		for (int frame = 0; frame < frames; ++frame) {
			// The clock moves before the frame is run, so the recorder sees the new time in it.
			clock.Pass(FrameLength);
			engine.Step(FrameLength);
			// Lets the background work of a frame finish before the next one begins, which keeps
			// the contents of the archives predictable.
			WorkerPool::WaitUntilIdle(10);
		}
	}
	// With ChunkPerFrame, it has as many archives as frames.
	void RecordAndStop(int frames) {
		Record();
		// One frame less, because Record() has already recorded the first.
		Play(frames - 1);
		Send("stop");
	}
	// Gives an empty recording until the service has one, so waits can ask for it from the start.
	PlaytestState::Recording Stored() { return services.Get<PlaytestService>()->recordings().ValueOr("e/r", {}); }
	PlaytestState::Recording Finished() {
		WaitFor([&] { return Stored().record["finished"] == JsonValue(true); });
		return Stored();
	}
	void WaitForError(std::string_view text) {
		WaitFor([&] { return log.Has(LogKind::Error, text); });
	}
	// As if the process was killed: the final update of the shutdown never reaches the service.
	void KillAndLaunch() {
		// Refuses the update that the shutdown sends, so the service keeps its older record.
		services.Inject({.kind = FaultKind::Error, .path = "/experiments", .method = "PUT", .status = 403});
		AppLifecycle::Current().RaiseLowMemory(80);
		// The fault may be cleared only after the update has been tried, or a late one would get
		// through.
		WaitFor(
			[&] { return std::ranges::count(services.requests("/experiments"), "PUT", &ServerRequest::method) > 0; });
		services.ClearFaults();
		Launch();
	}
	static std::string Cached(std::string_view path) {
		return Files::Join(Folders::Current().persistent, "playtest-recordings/" + std::string(path));
	}

	TestDevice device;
	TestClock clock;
	const std::shared_ptr<SentEvents> events = std::make_shared<SentEvents>();
};

TEST_F(PlaytestTest, ARecordingIsUploadedWithTheDataOfEachFrame) {
	AddExperiment(R"("min_duration":1,"max_duration":0,"discard_tmax":true,"chunk_length":1)");
	Launch();
	Record();
	Send("once");
	// Sent twice in this frame and once in the next, in contrast to "once". The data of the second
	// frame lists "once" and leaves "noise" out.
	Send("noise");
	Send("noise");
	// On this screen the point is half of the width and a quarter of the height, which is what the
	// frame's data holds.
	Input::Current().Press({540, 480});
	Play(1);
	Input::Current().Release();
	Send("noise");
	Play(1);
	Send("stop");
	Play(1);

	const auto recording = Finished();
	EXPECT_EQ(Count("RecordingStarted"), 1);
	EXPECT_EQ(Count("RecordingStopped"), 1);
	EXPECT_EQ(recording.record["total_time"].AsInteger(), 3000);
	EXPECT_EQ(recording.record["metadata"]["rescaling"].Write(), "0.13");
	EXPECT_FALSE(recording.record.Find("interrupted"));
	// Three archives, one for each recorded frame, and metadata.json.
	EXPECT_EQ(recording.files.size(), 4u);
	EXPECT_TRUE(FromBase64(recording.files.At("0003.zip")).contains("0003_rgb@720p.jpg"));
	EXPECT_EQ(services.requests("/storage").at(0).Header("Content-Type"), "application/zip");

	const auto frames = JsonValue::Parse(FromBase64(recording.files.At("metadata.json")))["data"].items();
	ASSERT_EQ(frames.size(), 3u);
	EXPECT_EQ(frames[1]["halvex_events"].Write(), R"({"once":{"level":"1"}})");
	EXPECT_EQ(frames[1]["touches"].Write(), R"([{"NormalizedPosition":{"x":0.5,"y":0.25},"FingerId":0}])");
	// The touch was released and "noise" does not count, so this frame has neither a list of
	// touches nor one of events.
	EXPECT_EQ(frames[2].size(), 2u);
	EXPECT_EQ(frames[2]["metrics"]["FPS"].AsInteger(), 1);
	EXPECT_TRUE(Files::FilesIn(Cached("e/r")).empty());
}

TEST_F(PlaytestTest, WithoutAnExperimentItOnlyAsksForThem) {
	Launch();
	WaitFor([&] { return !services.requests("/config").empty(); });
	Send("go");
	Play(10);
	EXPECT_EQ(Count("RecordingStarted"), 0);
	EXPECT_FALSE(Files::FolderExists(Cached("")));
	// Ten frames and an event later, the experiments have still been asked for just once.
	EXPECT_EQ(services.requests("/config").size(), 1u);
	EXPECT_TRUE(services.requests("/experiments").empty());
}

TEST_F(PlaytestTest, AnAbortedRecordingIsDeletedAndRejected) {
	AddExperiment(R"("min_duration":0,"max_duration":0,"discard_bg":true,"chunk_length":1)");
	Launch();
	Record();
	Play(2);
	// With discard_bg set, going to the background aborts the recording instead of finishing it.
	AppLifecycle::Current().RaiseBackground();
	const auto recording = Finished();
	EXPECT_TRUE(recording.record["rejected"].AsBool());
	EXPECT_EQ(recording.files.size(), 0u);
	EXPECT_EQ(Count("RecordingAborted"), 1);
	WaitFor([] { return !Files::FolderExists(Cached("e")); });
}

TEST_F(PlaytestTest, ARecordingPastItsMaximumEndsByItself) {
	AddExperiment(R"("min_duration":0,"max_duration":2,"discard_tmax":true)");
	Launch();
	Record();
	// Jumps past the maximum of 2 seconds without a stop event. The frames that run while waiting
	// notice it.
	clock.Pass(2.5);
	EXPECT_EQ(Finished().record["interrupted"].AsText(), "max_duration");
	EXPECT_EQ(Count("RecordingStopped"), 0);
	EXPECT_FALSE(Files::FolderExists(Cached("e")));
}

TEST_F(PlaytestTest, ARecordingWaitsForWiFiAndIsNotOverwrittenMeanwhile) {
	device.reachable = Reachability::ReachableViaCarrierDataNetwork;
	AddExperiment();
	Launch();
	Record();
	Play(2);
	Send("stop");
	// Over mobile data the recording is put by, not uploaded, and its archive stays in the cache.
	WaitFor([&] { return Count("RecordingNotUploaded") == 1 && Files::Exists(Cached("e/r/0001.zip")); });

	// The failed start leaves the trigger free for the next.
	for (int attempt = 1; attempt <= 2; ++attempt) {
		Send("go");
		Play(2);
		// The experiment has a fixed recording id, so a new recording would write into the folder
		// that still holds the first.
		EXPECT_EQ(log.Count(LogKind::Error, "Failed to start recording"), attempt);
	}
	device.reachable = Reachability::ReachableViaLocalAreaNetwork;
	KillAndLaunch();
	EXPECT_EQ(Finished().files.size(), 2u);
}

TEST_F(PlaytestTest, AFailedUploadIsFinishedAtTheNextStart) {
	AddExperiment();
	// Meant for metadata.json, so the archive gets through and the upload ends half done.
	services.Inject({.kind = FaultKind::Error, .path = "/storage/experiments/e/recordings/r/url/meta", .status = 403});
	Launch();
	RecordAndStop(3); // so that the service's record is made while the recording runs
	WaitForError("Upload completed with failures. Successful: 1/2");
	// One request for the archive and four attempts for metadata.json.
	EXPECT_EQ(services.requests("/storage").size(), 5u);

	// No archive is left, so the service's older record is read. It must not undo the outcome.
	KillAndLaunch();
	// The archive from the first start and the metadata from the second.
	EXPECT_EQ(Finished().files.size(), 2u);
}

TEST_F(PlaytestTest, AKilledUploadIsFinishedAtTheNextStart) {
	// The child process runs this test from its beginning, but on the parent's device and against its services.
	GTEST_FLAG_SET(death_test_style, "threadsafe");
	constexpr const char* Variable = "PLAYTEST_PARENT";
	// The last argument keeps a value that is already set. The child inherits the parent's value
	// and runs this line too, so it must not put its own folder and services in its place.
	setenv(Variable, ToJson(std::vector{folder.path(), services.Settings().Write()}).c_str(), false);
	const ScopeExit forget([] { unsetenv(Variable); });
	const auto dieWhileUploading = [&] {
		const auto parent = FromJson<std::vector<std::string>>(std::getenv(Variable));
		// The child is killed and cleans up nothing afterwards, so the folder it made for itself
		// goes now.
		Files::DeleteFolder(folder.path(), true);
		Folders::Use(std::make_shared<Folders>(Folders::In(parent[0])));
		PlatformSettings::Use(std::make_shared<PlatformSettings>(JsonValue::Parse(parent[1])));
		folder.RestartProcess();
		Launch();
		RecordAndStop(5);
		WaitFor([] { return Files::Exists(Cached("e/r/experiment_state.json")); });
		// An archive is deleted once it is uploaded, so at this moment two have arrived and the
		// rest are still on disk.
		WaitFor([] { return !Files::Exists(Cached("e/r/0002.zip")); });
		raise(SIGKILL);
	};
	AddExperiment(ChunkPerFrame);
	ASSERT_EXIT(dieWhileUploading(), testing::KilledBySignal(SIGKILL), "");
	EXPECT_EQ(Stored().files.size(), 2u);
	EXPECT_EQ(Stored().record["finished"], JsonValue(false));

	folder.RestartProcess();
	Launch();
	const auto recording = Finished();
	// The first frame starts the time and four more follow, at 1000 ms each.
	EXPECT_EQ(recording.record["total_time"].AsInteger(), 4000);
	EXPECT_EQ(JsonValue::Parse(FromBase64(recording.files.At("metadata.json")))["data"].size(), 5u);
	// Five archives and the metadata make six. A seventh request would mean that the new start
	// repeated an upload.
	EXPECT_EQ(services.requests("/storage").size(), 6u); // each file once
	EXPECT_EQ(recording.files.size(), 6u);
	EXPECT_TRUE(Files::FilesIn(Cached("e/r")).empty());
}

TEST_F(PlaytestTest, ACancelledUploadKeepsItsStateForTheNextStart) {
	AddExperiment(ChunkPerFrame);
	Launch();
	RecordAndStop(3);
	WaitFor([&] { return !services.requests("/experiments/e/recordings/r/url").empty(); });
	// Low memory ends the service in the middle of the upload.
	AppLifecycle::Current().RaiseLowMemory(80);
	WaitFor([] { return !Files::Exists(Cached("e/r/0001.zip")); }); // the file under way still arrives
	Play(3);
	// The three frames above gave a further upload the chance to happen, and none did.
	EXPECT_EQ(Stored().files.size(), 1u);
	EXPECT_TRUE(Files::Exists(Cached("e/r/experiment_state.json")));

	Launch();
	WaitFor([] { return Files::FilesIn(Cached("e/r")).empty(); });
	// The two remaining archives and the metadata join the one that had arrived.
	EXPECT_EQ(Stored().files.size(), 4u);
}

TEST_F(PlaytestTest, OnlyAFileThatTheStorageDoesNotKnowIsDeletedAfterItsLastAttempt) {
	const std::string storage = "/storage/experiments/e/recordings/r/url/";
	services.Inject({.kind = FaultKind::Error, .path = storage + "0001.zip", .status = 404});
	services.Inject({.kind = FaultKind::Error, .path = storage + "0002.zip", .status = 403});
	// Fails three times and succeeds at the fourth and last attempt, so with the metadata it makes
	// up the 2 of 5.
	services.Inject({.kind = FaultKind::Error, .path = storage + "0003.zip", .count = 3, .status = 404});
	// A web page under status 200 does not count as stored, so the archive is kept.
	services.Inject(
		{.kind = FaultKind::Error, .path = storage + "0004.zip", .status = 200, .body = "<html>Sign in</html>"});
	AddExperiment(ChunkPerFrame);
	Launch();
	RecordAndStop(4);
	WaitForError("Upload completed with failures. Successful: 2/5");
	EXPECT_EQ(services.requests(storage + "0001.zip").size(), 4u);
	// 0001.zip failed four times with 404 and is gone. The 403 of 0002.zip does not prove that the
	// storage lacks the recording, so that file stays.
	EXPECT_THAT(Files::FilesIn(Cached("e/r")),
		ElementsAre(Cached("e/r/0002.zip"), Cached("e/r/0004.zip"), Cached("e/r/experiment_state.json")));
}

TEST_F(PlaytestTest, NothingIsUploadedInTheClearBeyondTheLoopback) {
	// The first reaches this machine, though it is no loopback address.
	const std::string port = services.Settings()["ServiceHosts"]["Port"].Write();
	const std::string origins[] = {"http://0.0.0.0:" + port, "ftp://127.0.0.1:" + port, "file://" + folder.path()};
	AddExperiment();
	int refusals = 0;
	for (const std::string& origin : origins) {
		services.Get<PlaytestService>()->SetStorageOrigin(origin);
		Launch();
		// One recording is enough: since its upload is refused, the later launches find it in the
		// cache and try again.
		if (refusals == 0) RecordAndStop(1);
		// Two files, an archive and the metadata, are refused at each attempt of each launch. The
		// total grows because the log is not emptied.
		refusals += 2 * AWSS3Uploader::MaxAttempts;
		WaitFor([&] { return log.Count(LogKind::Error, "The upload URL is not https") == refusals; });
	}
	EXPECT_TRUE(services.requests("/storage").empty());
	EXPECT_TRUE(Files::Exists(Cached("e/r/0001.zip")));
}

TEST_F(PlaytestTest, AFailedCompressionHoldsUpNeitherTheNextRecordingNorTheNextStart) {
	AddExperiment(ChunkPerFrame, R"("id":"e")");
	Launch();
	Record();
	const std::string broken = Files::FoldersIn(Cached("e")).at(0);
	// A folder that is not empty takes the archive's name, so no file can be written there.
	Files::CreateFolder(broken + "/0002.zip/in the way");
	Play(2);
	Send("stop");
	WaitForError("Failed to compress a chunk");
	WaitFor([&] { return log.Has(LogKind::Exception, "0002.zip"); });
	EXPECT_TRUE(services.requests("/storage").empty());

	// Gets a folder of its own, since the experiment names no recording id, and uploads its
	// archive and metadata as usual.
	RecordAndStop(1);
	WaitFor([&] { return services.requests("/storage").size() == 2; });
	Launch();
	WaitFor([&] { return Files::FilesIn(broken).empty(); });
	const auto recording = services.Get<PlaytestService>()->recordings().At("e/" + Files::NameOf(broken));
	EXPECT_EQ(recording.files.size(), 3u); // two archives and the data
}

TEST_F(PlaytestTest, ARecordingStartedRightAfterAnotherGetsNoneOfItsFrames) {
	device.reachable = Reachability::NotReachable;
	AddExperiment(R"("min_duration":0,"max_duration":0)", R"("id":"e")");
	Launch();
	Record();
	Play(3);
	// Ends the first recording without discarding it, as discard_bg is not set. The second starts
	// at once, while the first may still be at work.
	AppLifecycle::Current().RaiseBackground();
	Record();
	Send("stop");
	WaitFor([&] { return Count("RecordingNotUploaded") == 2; });
	Play(2);
	EXPECT_EQ(Files::FilesIn(Cached("e"), "experiment_state.json", true).size(), 2u);
	int withFourthFrame = 0;
	for (const auto& archive : Files::FilesIn(Cached("e"), "*.zip", true))
		withFourthFrame += Files::ReadAllBytes(archive).contains("0004_rgb");
	// The first recording has four frames, the second fewer. A second match would mean that a
	// frame went into the wrong recording.
	EXPECT_EQ(withFourthFrame, 1);
}

TEST_F(PlaytestTest, UnsafeIdsAndOtherParametersStartNothing) {
	// Used as folder names, these would be empty or lead out of their place. The valid experiment
	// below shares their trigger, yet one recording starts.
	for (const char* ids : {R"("id":"..")", R"("id":"a","RecordingId":"")", R"("id":"b","RecordingId":"../c")"})
		AddExperiment(R"("min_duration":0,"max_duration":0)", ids);
	AddExperiment();
	Launch();
	Record();
	EXPECT_TRUE(Files::FolderExists(Cached("e/r")));
	Send("abort");
	Play(2);
	// Levels are compared as text, so "01" does not match "1".
	Send("go", "01");
	Play(2);
	EXPECT_EQ(Count("RecordingStarted"), 1);
	EXPECT_TRUE(Files::FoldersIn(Cached("")).empty());
}

TEST_F(PlaytestTest, AFullDiskShutsTheServiceDown) {
	AddExperiment();
	Launch();
	Record();
	{
		// The disk is full for these three frames only. What follows shows that the service does
		// not come back once there is room again.
		const FullDisk disk;
		Play(3);
	}
	Send("go");
	Play(2);
	AppLifecycle::Current().RaiseLowMemory(80);
	EXPECT_EQ(Count("CacheFailed"), 1);
	EXPECT_EQ(Count("RecordingStarted"), 1);
	// The service had already ended, so the low memory warning finds nothing to finish.
	EXPECT_EQ(Count("FinishedPlaytestByLowMemoryWarning"), 0);
	EXPECT_FALSE(Files::FolderExists(Cached("e")));
}

TEST_F(PlaytestTest, ARecordingOutlivesThePlatformButNotTheService) {
	AddExperiment(ChunkPerFrame, R"("id":"e")");
	Launch();
	Record();
	Play(2);
	// Replaces the platform in the middle of a recording. Its archives are kept and uploaded, and
	// it is not rejected.
	Launch();
	WaitFor([&] { return !services.Get<PlaytestService>()->recordings().empty(); });
	// The recording id is generated here, so it is read from the folder's name.
	const std::string kept = "e/" + Files::NameOf(Files::FoldersIn(Cached("e")).at(0));
	const auto recording = [&] { return services.Get<PlaytestService>()->recordings().At(kept); };
	WaitFor([&] { return recording().files.Contains("metadata.json"); });
	EXPECT_TRUE(recording().files.Contains("0002.zip"));
	EXPECT_FALSE(recording().record["rejected"].AsBool());

	Record();
	// Disposing the service itself discards the recording, unlike the new launch above.
	platform->playtest->Dispose();
	Play(2);
	EXPECT_EQ(Files::FilesIn(Cached("e"), "*.zip", true).size(), 0u);
	EXPECT_EQ(Count("RecordingStarted"), 2);
}

TEST(PlaytestState, IsRestoredLeniently) {
	const auto state = ExperimentStateData::Restore(JsonValue::Parse(
		R"({"Finished":"true","ChunkSize":"42","FrameRate":4294967297,"StartTime":7,"MinDuration":1.5})"));
	// The text "true" is not taken for a boolean, whereas the text "42" below is taken for a
	// number.
	EXPECT_FALSE(state.finished);
	EXPECT_EQ(state.chunkSize, 42);
	// 4294967297 is 2 to the power of 32 plus 1, which leaves 1 in 32 bits.
	EXPECT_EQ(state.frameRate, 1);
	// The input has no finish time, so the start time takes its place.
	EXPECT_EQ(state.finishTime, 7);
	EXPECT_EQ(state.minDuration, 1.5f);
	EXPECT_EQ(state.maxDuration, std::numeric_limits<float>::max());
	EXPECT_THROW(ExperimentStateData::Restore(nullptr), JsonException);
}

TEST(PlaytestResolution, KeepsTheAspectRatio) {
	const auto resolution = &ScreenCaptureRecorder::GetRecordingResolution;
	// The shorter side becomes 144 and the longer follows: 2400 * 144 / 1080 = 320.
	EXPECT_EQ(resolution({2400, 1080}, 144), (PixelSize{320, 144}));
	EXPECT_EQ(resolution({1080, 2400}, 144), (PixelSize{144, 320}));
	// A screen smaller than the target is not enlarged.
	EXPECT_EQ(resolution({1280, 720}, 1080), (PixelSize{1280, 720}));
}

} // namespace
