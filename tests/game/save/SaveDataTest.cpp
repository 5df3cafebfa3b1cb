#include "game/save/SaveData.h"

#include "game/save/SaveIntegrity.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/storages/DungeonStorage.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "game/save/storages/FtueStorage.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "game/save/storages/PlayerProfilesStorage.h"
#include "game/save/storages/QuestsStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/SettingsStorage.h"
#include "game/save/storages/StorageConfig.h"
#include "kit/GameLog.h"

#include <gmock/gmock.h>

using namespace testing;

TEST(SaveData, HoldsEachStorageAsATextInItsJson) {
	SaveData save;
	save.Get<FtueStorage>()->failPower = 7;
	save.Set<DungeonStorage>(nullptr);
	save.deviceId = "d\"1";
	save.timestamp = 1735689600;
	const std::string text =
		R"({"Storages":{"FtueStorage":"{\"FtueComplete\":false,\"FailPower\":7,\"FtueSteps\":{}}",)"
		R"("DungeonStorage":"null"},"ApplicationVersion":"0.0.0","SchemaVersion":"0.0.0","AccountId":null,)"
		R"("DeviceId":"d\"1","Timestamp":1735689600})";
	EXPECT_EQ(save.ToJson(), text);

	SaveData read = SaveData::FromJson(text);
	EXPECT_EQ(read.Get<FtueStorage>()->failPower, 7);
	EXPECT_EQ(read.deviceId, "d\"1");
	EXPECT_EQ(read.accountId, std::nullopt);
	EXPECT_EQ(read.storages().size(), StorageConfig::Types().size());
	EXPECT_FALSE(read.isDamaged());
	EXPECT_NE(read.Get<DungeonStorage>(), nullptr);
}

TEST(SaveData, LosesOnlyTheStorageThatIsDamaged) {
	GameLog log;
	SaveData save = SaveData::FromJson(
		R"({"Storages":{"FtueStorage":"{\"FailPower\":7}","RosterStorage":"{\"LevelCap\":300}","Old":"{}"},"New":1})");
	EXPECT_TRUE(save.isDamaged());
	EXPECT_THAT(log.lines, ElementsAre(HasSubstr("LevelCap")));
	EXPECT_EQ(save.Get<FtueStorage>()->failPower, 7);
	EXPECT_EQ(save.Get<RosterStorage>()->levelCap, 255);
	EXPECT_EQ(save.applicationVersion, "0.0.0");
	EXPECT_THAT(save.ToJson(), Not(HasSubstr("\"Old\"")));
	for (const char* text : {"", "null", "[]", "{\"Storages\":{}", "{\"Storages\":[]}"}) {
		EXPECT_THROW(SaveData::FromJson(text), JsonException) << text;
	}
}

TEST(SaveData, IsCopiedIntoTheStoragesThatOthersHold) {
	SaveData live;
	const auto ftue = live.Get<FtueStorage>();
	live.Get<SettingsStorage>()->soundEnabled = false;

	SaveData cloud;
	cloud.Get<FtueStorage>()->failPower = 3;
	cloud.Set<QuestsStorage>(nullptr);
	cloud.accountId = "a";
	live.CopyFrom(cloud);
	cloud.Get<FtueStorage>()->failPower = 4;

	EXPECT_EQ(ftue->failPower, 3);
	EXPECT_EQ(live.Get<FtueStorage>(), ftue);
	EXPECT_FALSE(live.Get<SettingsStorage>()->soundEnabled);
	EXPECT_TRUE(live.HasStorage<QuestsStorage>());
	EXPECT_EQ(live.accountId, "a");

	live.Wipe();
	EXPECT_EQ(live.Get<FtueStorage>()->failPower, 0);
	EXPECT_EQ(ftue->failPower, 3);
	EXPECT_EQ(live.accountId, "a");
	live.Remove<FtueStorage>();
	EXPECT_FALSE(live.HasStorage<FtueStorage>());
}

TEST(SaveData, LeavesTheDevicesStoragesOutOfTheCloud) {
	SaveData save;
	for (const StorageType* type : StorageConfig::Types()) {
		save.Set(*type, nullptr);
	}
	save.PrepareForCloud();
	EXPECT_EQ(save.storages().size(), StorageConfig::Types().size() - 3);
	EXPECT_FALSE(save.HasStorage<SettingsStorage>());
	EXPECT_FALSE(save.HasStorage<PlayerProfileStorage>());
	EXPECT_FALSE(save.HasStorage<PlayerProfilesStorage>());
	EXPECT_NE(save.storages().At(&StorageTypeOf<RosterStorage>), nullptr);
}

TEST(SaveIntegrity, NoticesAChangedStorage) {
	const SaveIntegrity integrity("0f8fad5b-d9cb-469f-a165-70867728950e");
	SaveData save;
	SaveIntegrity::Signatures signatures = integrity.GeneratePerStorageSignatures(save);
	EXPECT_EQ(signatures.size(), StorageConfig::Types().size());
	// HMAC of "CritterDexStorage:{"Entries":{}}", computed elsewhere.
	EXPECT_EQ(signatures.At("CritterDexStorage"), "/RSXdcnkCg0IMvQwuPxldDoSHSsAPWy1XKKlN5q8Ryw=");
	signatures.Set("Unknown", "x");
	EXPECT_TRUE(integrity.VerifyPerStorageSignatures(save, signatures));
	save.Get<FtueStorage>()->failPower = 1;
	EXPECT_FALSE(integrity.VerifyPerStorageSignatures(save, signatures));
	EXPECT_TRUE(integrity.VerifyPerStorageSignatures(save, {}));
	EXPECT_FALSE(SaveIntegrity::CryptographicEquals("ab", "abc"));
}
