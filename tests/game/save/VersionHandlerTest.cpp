#include "game/save/VersionHandler.h"

#include "game/preferences/LocalPersistenceDevice.h"
#include "game/save/SaveData.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "game/save/storages/FtueStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"

#include <gmock/gmock.h>

using namespace testing;

namespace {

struct VersionHandlerTest : Test {
	VersionHandlerTest() { device.appVersion = "0.26.1"; }

	static SaveData SaveOf(std::string application, std::string schema) {
		SaveData save;
		save.applicationVersion = std::move(application);
		save.schemaVersion = std::move(schema);
		save.accountId = "a";
		save.Get<FtueStorage>()->failPower = 7;
		return save;
	}

	TestFolder folder;
	TestDevice device;
};

class Step : public IVersionPatch {
public:
	Step(Version version, bool fails) : version_(version), fails(fails) {}
	Version version() const override { return version_; }
	void Migrate(SaveData& save) override {
		if (fails) throw InvalidOperationException("broken");
		save.Get<FtueStorage>()->failPower = version_.major();
	}

private:
	Version version_;
	bool fails;
};

} // namespace

TEST_F(VersionHandlerTest, LeadsEverySchemaToThePresentOne) {
	struct Case {
		const char *application, *schema, *laterApplication;
		std::int32_t failPower;
	};
	const Case cases[] = {{"0.0.0", "0.0.0", "0.26.1", 0}, {"0.14.9", "0.14.9", "0.26.1", 0},
		{"0.20.0", "0.15.0", "0.26.1", 7}, {"0.22.0", "0.21.0", "0.26.1", 7}, {"0.25.0", "0.25.0", "0.25.0", 7}};
	const VersionHandler handler(SavePatches());
	for (const Case& each : cases) {
		SaveData save = SaveOf(each.application, each.schema);
		save.timestamp = 1;
		handler.Migrate(save);
		EXPECT_EQ(save.schemaVersion, "0.25.0") << each.schema;
		EXPECT_EQ(save.applicationVersion, each.laterApplication) << each.schema;
		EXPECT_EQ(save.Get<FtueStorage>()->failPower, each.failPower) << each.schema;
		EXPECT_EQ(save.accountId, "a");
		EXPECT_EQ(save.newGames, 0) << "or the empty save would win over games that got further";
	}
	EXPECT_TRUE(LocalPersistenceDevice::Raw().HasKey("dungeon_speed_up"));
}

TEST_F(VersionHandlerTest, RefusesTheSaveOfANewerGame) {
	SaveData save = SaveOf("0.27.0", "0.14.0");
	try {
		VersionHandler(SavePatches()).Migrate(save);
		ADD_FAILURE() << "it was accepted";
	} catch (const IncompatibleDataException& failure) {
		EXPECT_EQ(failure.message(), "Data is incompatible with current version!");
		EXPECT_EQ(failure.clientApplicationVersion, Version(0, 26, 1));
		EXPECT_EQ(failure.dataApplicationVersion, Version(0, 27, 0));
	}
	EXPECT_EQ(save.Get<FtueStorage>()->failPower, 7);
}

TEST_F(VersionHandlerTest, KeepsWhatWasDoneBeforeAFailure) {
	VersionHandler::Patches steps;
	steps.push_back(std::make_unique<Step>(Version(3, 0, 0), false));
	steps.push_back(std::make_unique<Step>(Version(2, 0, 0), true));
	steps.push_back(std::make_unique<Step>(Version(1, 0, 0), false));
	SaveData save = SaveOf("0.1.0", "0.1.0");
	try {
		VersionHandler(std::move(steps)).Migrate(save);
		ADD_FAILURE() << "the failure was lost";
	} catch (const MigrationException& failure) {
		EXPECT_EQ(failure.message(), "Error during migrating from 1.0.0 to 2.0.0");
		EXPECT_EQ(Describe(failure.inner()).message, "broken");
	}
	EXPECT_EQ(save.Get<FtueStorage>()->failPower, 1);
	EXPECT_EQ(save.schemaVersion, "1.0.0");
	EXPECT_EQ(save.applicationVersion, "0.1.0");
}

TEST_F(VersionHandlerTest, UnlocksTheFeaturesThatTutorialsHadOpened) {
	using enum FeatureType;
	struct Case {
		const char* tutorials;
		std::vector<FeatureType> before, after;
	};
	const Case cases[] = {
		{R"({"Tutorials":{"Area2DungeonIntro":126}})", {}, {}},
		{R"({"Tutorials":{"Area2DungeonIntro":127}})", {}, {Dungeons}},
		{R"({"FreeDungeonPlayed":true,"FreeBreeded":true})", {}, {Dungeons, Breeding}},
		{R"({"FtueCompleted":true})", {}, {Dungeons, Breeding}},
		{R"({"FtueCompleted":true})", {Map}, {Map}},
	};
	for (const Case& each : cases) {
		SaveData save = SaveOf("0.21.0", "0.21.0");
		Populate(*save.Get<TutorialStorage>(), each.tutorials);
		for (const FeatureType feature : each.before) save.Get<FeaturesUnlockStorage>()->unlockedFeatures.Add(feature);
		VersionHandler(SavePatches()).Migrate(save);
		EXPECT_THAT(save.Get<FeaturesUnlockStorage>()->unlockedFeatures, ElementsAreArray(each.after))
			<< each.tutorials;
	}
}
