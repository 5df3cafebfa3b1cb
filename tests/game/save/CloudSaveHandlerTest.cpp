#include "game/save/CloudSaveHandler.h"

#include "game/preferences/LocalPersistencePlayer.h"
#include "game/save/CloudSyncResolver.h"
#include "game/save/SaveFixture.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/VersionHandler.h"
#include "game/save/storages/FtueStorage.h"
#include "game/save/storages/SettingsStorage.h"

using namespace testing;

namespace {

struct CloudSaveHandlerTest : SaveFixture {
	CloudSaveResult Load(bool isNewAccount = false) {
		Task<CloudSaveResult> load = handler->Load(isNewAccount, 0, {});
		EXPECT_TRUE(RunUntil([&] { return load.isEnded(); }));
		return load.result();
	}
	std::shared_ptr<CloudSaveHandler> handler = Make<CloudSaveHandler>(
		"acc", cloud, std::make_shared<VersionHandler>(SavePatches()));
};

} // namespace

TEST_F(CloudSaveHandlerTest, PublishesWhatDoesNotBelongToTheDevice) {
	SaveData save;
	save.Get<FtueStorage>()->failPower = 1;
	save.Get<SettingsStorage>();
	const auto snapshot = std::make_shared<SaveSnapshot>(save);
	const Task<std::int64_t> published = handler->Save(snapshot);
	ASSERT_TRUE(RunUntil([&] { return published.isEnded(); }));
	EXPECT_EQ(published.result(), cloud->version);
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 1);
	EXPECT_FALSE(cloud->Published().storages().At(&StorageTypeOf<SettingsStorage>));

	cloud->publishError = 500;
	const Task<std::int64_t> refused = handler->Save(snapshot);
	ASSERT_TRUE(RunUntil([&] { return refused.isEnded(); }));
	EXPECT_EQ(refused.result(), 0);
	EXPECT_THAT(log.lines, Contains("error: Error Publishing <SaveData> to the Cloud. Code 500: no publish"));
}

TEST_F(CloudSaveHandlerTest, FetchesTheCopyInThePresentSchema) {
	SaveData save;
	save.schemaVersion = "0.21.0";
	save.Get<FtueStorage>()->failPower = 3;
	cloud->Put(save);
	const CloudSaveResult result = Load();
	ASSERT_TRUE(result.success);
	EXPECT_EQ(result.saveData->Get<FtueStorage>()->failPower, 3);
	EXPECT_EQ(result.saveData->schemaVersion, "0.25.0");

	cloud->document = JsonValue::Parse(R"({"Compression":2,"CompressedJsonBase64":"AAAA"})");
	EXPECT_FALSE(Load().success);
	EXPECT_THAT(log.lines, Contains("exception: Failed to load from cloudSaveHandler"));
}

// A gateway may say so as well, and the copy may be the only one.
TEST_F(CloudSaveHandlerTest, BelievesThatThereIsNoCopyWhenItIsSaidTwiceSomeTimeApart) {
	LocalPersistencePlayer::ForgetPlayer();
	EXPECT_TRUE(Load(true).isMissing) << "the account is new";
	EXPECT_FALSE(Load().isMissing);
	now = now.AddSeconds(299);
	EXPECT_FALSE(Load().isMissing);
	cloud->Put(SaveData());
	EXPECT_FALSE(Load().isMissing);
	cloud->document.reset();
	EXPECT_FALSE(Load(true).isMissing) << "another device has made one";
	now = now.AddSeconds(299);
	EXPECT_FALSE(Load().isMissing) << "there was one meanwhile";
	now = now.AddSeconds(300);
	EXPECT_TRUE(Load().isMissing);
	const Task<std::int64_t> published = handler->Save(std::make_shared<SaveSnapshot>(SaveData()));
	ASSERT_TRUE(RunUntil([&] { return published.isEnded(); }));
	cloud->document.reset();
	EXPECT_FALSE(Load(true).isMissing) << "there is one now, also of a new account";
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
