#include "game/save/CloudSaveHandler.h"

#include "game/save/CloudSyncResolver.h"
#include "game/save/FtueStorage.h"
#include "game/save/SaveFixture.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/SettingsStorage.h"
#include "game/save/VersionHandler.h"

using namespace testing;

namespace {

struct CloudSaveHandlerTest : SaveFixture {
	std::shared_ptr<const SaveSnapshot> Snapshot(std::int32_t failPower) {
		SaveData save;
		save.Get<FtueStorage>()->failPower = failPower;
		save.Get<SettingsStorage>();
		return std::make_shared<SaveSnapshot>(save);
	}
	std::shared_ptr<CloudSaveHandler> NewHandler() {
		return Make<CloudSaveHandler>("acc", cloud, std::make_shared<VersionHandler>(SavePatches()));
	}
	// Whether the save reaches the cloud.
	bool Publishes(CloudSaveHandler& handler, bool force) {
		const int before = cloud->publishes;
		handler.Save(Snapshot(++number), force);
		return RunUntil([&] { return !handler.isPublishing(); }) && cloud->publishes > before;
	}
	std::int32_t number = 0;
};

} // namespace

TEST_F(CloudSaveHandlerTest, PublishesEvery300SecondsUnlessForced) {
	Connect();
	runningTime = 100;
	const std::shared_ptr<CloudSaveHandler> handler = NewHandler();
	EXPECT_FALSE(Publishes(*handler, true)) << "before the sync";
	handler->SetSynced();
	EXPECT_FALSE(Publishes(*handler, false));
	EXPECT_TRUE(Publishes(*handler, true));
	runningTime = 400.5;
	EXPECT_TRUE(Publishes(*handler, false));
	runningTime = 650;
	EXPECT_FALSE(Publishes(*handler, false));
	runningTime = 701;
	EXPECT_TRUE(Publishes(*handler, false));
	device.reachable = Reachability::NotReachable;
	EXPECT_FALSE(Publishes(*handler, true));
}

TEST_F(CloudSaveHandlerTest, PublishesOneAtATimeWhateverComesOfIt) {
	Connect();
	const std::shared_ptr<CloudSaveHandler> handler = NewHandler();
	handler->SetSynced();
	cloud->isSlow = true;
	handler->Save(Snapshot(1), true);
	handler->Save(Snapshot(2), true);
	ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
	cloud->isSlow = false;
	cloud->AnswerAll();
	ASSERT_TRUE(RunUntil([&] { return !handler->isPublishing(); }));
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 1);
	EXPECT_FALSE(cloud->Published().storages().At(&StorageTypeOf<SettingsStorage>));

	cloud->publishError = 500;
	EXPECT_FALSE(Publishes(*handler, true));
	EXPECT_THAT(log.lines, Contains("error: Error Publishing <SaveData> to the Cloud. Code 500: no publish"));
	cloud->publishError = 0;
	EXPECT_TRUE(Publishes(*handler, true));
}

TEST_F(CloudSaveHandlerTest, ForcesASaveOutOnceThereIsANetwork) {
	const std::shared_ptr<CloudSaveHandler> handler = NewHandler();
	const Task<> forced = handler->ForceSave(Snapshot(1));
	Pass(1);
	EXPECT_EQ(cloud->publishes, 0);
	Connect();
	ASSERT_TRUE(RunUntil([&] { return forced.isEnded(); }));
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 1);
}

TEST_F(CloudSaveHandlerTest, FetchesTheCopyInThePresentSchema) {
	SaveData save;
	save.schemaVersion = "0.21.0";
	save.Get<FtueStorage>()->failPower = 3;
	cloud->Put(save);
	const std::shared_ptr<CloudSaveHandler> handler = NewHandler();
	Task<CloudSaveResult> offline = handler->Load({});
	ASSERT_TRUE(RunUntil([&] { return offline.isEnded(); }));
	EXPECT_FALSE(offline.result().success);

	Connect();
	Task<CloudSaveResult> load = handler->Load({});
	ASSERT_TRUE(RunUntil([&] { return load.isEnded(); }));
	const CloudSaveResult result = load.result();
	EXPECT_EQ(result.saveData->Get<FtueStorage>()->failPower, 3);
	EXPECT_EQ(result.saveData->schemaVersion, "0.25.0");
	EXPECT_EQ(result.serverTimestamp, 5);

	cloud->document = JsonValue::Parse(R"({"Compression":2,"CompressedJsonBase64":"AAAA"})");
	Task<CloudSaveResult> damaged = handler->Load({});
	ASSERT_TRUE(RunUntil([&] { return damaged.isEnded(); }));
	EXPECT_ANY_THROW(damaged.result());
}

TEST(CompressedSaveData, IsWrittenWithBrotliAndReadAsItSays) {
	SaveData save;
	save.accountId = "a";
	EXPECT_THAT(ToJson(CompressedSaveData(save, CompressionMethod::Brotli)),
		StartsWith(R"({"Compression":2,"CompressedJsonBase64":")"));
	for (const int written : {0, 1, 2}) {
		const auto method = written == 2 ? CompressionMethod::Brotli : CompressionMethod::Gzip;
		JsonValue body = ToJsonValue(CompressedSaveData(save, method));
		body["Compression"] = written;
		EXPECT_EQ(FromJson<CompressedSaveData>(body).Decompress().accountId, "a");
	}
}

TEST(CloudSyncResolver, PrefersSupportThenTheAccountThenTheLaterSave) {
	const SaveSummary local{{.accountId = "a", .deviceId = "d", .timestamp = 100}, {}};
	struct Case {
		SaveHeader cloud;
		ResolverResult expected;
	};
	const Case cases[] = {
		{{.accountId = "a", .deviceId = "support", .timestamp = 1}, ResolverResult::KeepCloudData},
		{{.accountId = "A", .deviceId = "d", .timestamp = 1}, ResolverResult::KeepCloudData},
		{{.accountId = {}, .deviceId = "d", .timestamp = 1}, ResolverResult::KeepCloudData},
		{{.accountId = "a", .deviceId = "e", .timestamp = 100}, ResolverResult::KeepLocalData},
		{{.accountId = "a", .deviceId = "e", .timestamp = 101}, ResolverResult::KeepCloudData},
	};
	for (const Case& each : cases) {
		const SaveSummary cloud{each.cloud, {}};
		EXPECT_EQ(CloudSyncResolver::ResolveCloudSyncConflict(local, &cloud), each.expected) << each.cloud.timestamp;
	}
	EXPECT_EQ(CloudSyncResolver::ResolveCloudSyncConflict(local, nullptr), ResolverResult::KeepLocalData);

	// Written before the account was known, so it is nobody else's.
	const SaveSummary withoutOwner{{.accountId = "", .deviceId = "d", .timestamp = 100}, {}};
	const SaveSummary older{{.accountId = "a", .deviceId = "d", .timestamp = 1}, {}};
	EXPECT_EQ(CloudSyncResolver::ResolveCloudSyncConflict(withoutOwner, &older), ResolverResult::KeepLocalData);
}

TEST(CloudSyncResolver, FollowsOneRuleOnAllDevices) {
	using enum ResolverResult;
	const AreaIndex early(0, 0, 1), late(0, 5, 1);
	// The tablet went on from the phone's third write, and the phone did not know.
	const SaveHeader phone{.deviceId = "phone", .timestamp = 200, .writes = {{"phone", 5}}};
	const SaveHeader tablet{.deviceId = "tablet", .timestamp = 100, .writes = {{"phone", 3}, {"tablet", 1}}};
	const SaveHeader third{.deviceId = "phone", .timestamp = 900, .writes = {{"phone", 3}}};
	const SaveHeader afterRewind{.deviceId = "phone", .timestamp = 50, .writes = {{"phone", 4}}};
	const SaveHeader anew{.deviceId = "phone", .timestamp = 200, .writes = {{"phone", 6}}, .newGames = 1};
	const SaveHeader deleted{.newGames = 1};
	const SaveHeader damaged{.timestamp = 200, .hasLostStorage = true};
	const SaveHeader uncompared{.timestamp = 200, .awaitsCloudComparison = true};
	const struct {
		const char* name;
		SaveSummary local, cloud;
		ResolverResult expected;
	} cases[] = {
		{"later, but behind", {phone, early}, {tablet, late}, KeepCloudData},
		{"earlier, but ahead", {tablet, late}, {phone, early}, KeepLocalData},
		{"level and later", {phone, late}, {tablet, late}, KeepLocalData},
		{"level and earlier", {tablet, late}, {phone, late}, KeepCloudData},
		{"went on from the cloud copy after a rewind", {afterRewind, late}, {third, late}, KeepLocalData},
		{"the cloud copy went on from it", {third, late}, {tablet, late}, KeepCloudData},
		{"begun anew here", {anew, early}, {tablet, late}, KeepLocalData},
		{"begun anew there", {tablet, late}, {anew, early}, KeepCloudData},
		{"deleted there", {phone, late}, {deleted, {}}, KeepCloudData},
		{"deleted there, but not here", {anew, late}, {deleted, {}}, KeepLocalData},
		{"uncompared and behind", {uncompared, early}, {tablet, late}, KeepCloudData},
		{"uncompared and level", {uncompared, late}, {tablet, late}, KeepCloudData},
		{"uncompared but ahead", {uncompared, late}, {tablet, early}, KeepLocalData},
		{"damaged here", {damaged, late}, {tablet, early}, KeepCloudData},
		{"damaged there", {tablet, early}, {damaged, late}, KeepLocalData},
		{"damaged there, but with the real progress", {uncompared, early}, {damaged, late}, Error},
		{"damaged there, nothing here", {{.awaitsCloudComparison = true}, {}}, {damaged, late}, KeepCloudData},
	};
	for (const auto& each : cases) {
		EXPECT_EQ(CloudSyncResolver::ResolveCloudSyncConflict(each.local, &each.cloud), each.expected) << each.name;
	}
}
