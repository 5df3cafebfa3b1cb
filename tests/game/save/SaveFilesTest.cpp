#include "game/save/SaveFiles.h"

#include "game/save/SaveData.h"
#include "game/save/SaveSettings.h"
#include "game/save/storages/FtueStorage.h"
#include "kit/GameLog.h"
#include "kit/TestFolder.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/device/Files.h"

#include <gmock/gmock.h>

#include <sys/resource.h>
#include <sys/stat.h>

#include <csignal>
#include <filesystem>

using namespace testing;

namespace {

struct SaveFilesTest : Test {
	SaveFiles Open() const { return {folder, {"Tq7WmZbK4vNs8PhLe2YdRc5GuXa9JfHo", "qHwTnBvLcXmRkZpD", {}}}; }
	static SaveData Numbered(std::int32_t number) {
		SaveData save;
		save.Get<FtueStorage>()->failPower = number;
		return save;
	}
	// What the next start of the game would find; 0: nothing.
	std::int32_t Loaded() const {
		std::optional<SaveData> save = Open().LoadData();
		return save ? save->Get<FtueStorage>()->failPower : 0;
	}
	std::vector<std::string> Names() const {
		std::vector<std::string> names;
		for (const std::string& path : Files::FilesIn(folder)) names.push_back(Files::NameOf(path));
		return names;
	}
	std::string Path(std::string_view name) const { return Files::Join(folder, name); }

	TestFolder root;
	GameLog log;
	std::string folder = Files::Join(root.path(), "a1_Data");
};

} // namespace

// The texts were made by another program with the same key and IV. The second save fills its last block.
TEST_F(SaveFilesTest, AreThoseOfEveryOtherBuild) {
	const std::pair<const char*, const char*> cases[] = {
		{"d1",
			"w7Yir3x7mIElP3if7/BJsiFACuWXFBa8uPwVgUEtbXoZSAMK0nSdyvP8Vg8Mhlb3H0EiqSpTg6uCMIHwwjQQY6"
			"rSvJh5DHAVC0Edsuk5xaupE8/1TqR8jqkM+ESBa9HOie6CZGcpaR5O9+AxnW++mkxMd6FBAtI7LSpofGk/Y3c="},
		{"d123",
			"w7Yir3x7mIElP3if7/BJsiFACuWXFBa8uPwVgUEtbXoZSAMK0nSdyvP8Vg8Mhlb3H0EiqSpTg6uCMIHwwjQQY6"
			"rSvJh5DHAVC0Edsuk5xaupE8/1TqR8jqkM+ESBa9HOjcaopFKgQy4pcTbKijvC+zX9XpbE6BV50hvAM5lAKDg="},
	};
	for (const auto& [device, text] : cases) {
		Files::CreateFolder(folder);
		Files::WriteAllText(Path("sv_7.json"), text);
		SaveFiles files = Open();
		std::optional<SaveData> save = files.LoadData();
		ASSERT_TRUE(save);
		EXPECT_EQ(save->deviceId, device);
		SaveData empty;
		empty.header() = save->header();
		files.Write(empty);
		EXPECT_EQ(Files::ReadAllText(Path("sv_8.json")), text);
		Files::DeleteFolder(folder, true);
	}
}

TEST_F(SaveFilesTest, KeepTheLastFour) {
	SaveFiles files = Open();
	EXPECT_FALSE(files.LoadData());
	for (int i = 1; i <= 5; ++i) files.Write(Numbered(i));
	EXPECT_THAT(Names(), ElementsAre("sv_2.json", "sv_3.json", "sv_4.json", "sv_5.json"));
	EXPECT_EQ(Loaded(), 5);

	files.DeleteAll();
	EXPECT_FALSE(Files::FolderExists(folder));
	files.Write(Numbered(6));
	EXPECT_THAT(Names(), ElementsAre("sv_6.json"));
}

TEST_F(SaveFilesTest, IdleBackupsPushOutNoneThatWasPlayed) {
	SaveFiles files = Open();
	files.KeepBackup(Numbered(1), true);
	for (int night = 0; night < 12; ++night) files.KeepBackup(Numbered(night), false);
	EXPECT_TRUE(Files::Exists(Path("replaced.json.bak")));
	EXPECT_EQ(Names().size(), 1 + SaveFiles::MaxBackups);
}

TEST_F(SaveFilesTest, CountByNumberAndLeaveOtherFilesAlone) {
	Files::CreateFolder(folder);
	const char* last = "sv_18446744073709551615.json"; // no number comes after it
	for (const char* name : {"notes.json", "sv_x.json", "sv_3.json", "sv_10.json", last})
		Files::WriteAllText(Path(name), "");
	SaveFiles files = Open();
	EXPECT_FALSE(files.LoadData());
	files.Write(Numbered(11));
	EXPECT_THAT(Names(),
		UnorderedElementsAre("notes.json", "sv_x.json", last, "sv_3.json", "sv_10.json", "sv_11.json", "sv_3.json.bak",
			"sv_10.json.bak"));
	EXPECT_EQ(Loaded(), 11);
}

// A player's folder, a dead link or a pipe in place of the next file.
TEST_F(SaveFilesTest, PassOverNamesThatSomethingElseHas) {
	Open().Write(Numbered(1));
	std::filesystem::create_directory(Path("sv_2.json"));
	std::filesystem::create_symlink("sv_3.json", Path("sv_3.json"));
	ASSERT_EQ(::mkfifo(Path("sv_4.json").c_str(), 0600), 0);
	EXPECT_EQ(Loaded(), 1);
	SaveFiles files = Open();
	files.Write(Numbered(2));
	files.Write(Numbered(3));
	EXPECT_THAT(Names(), ElementsAre("sv_1.json", "sv_5.json", "sv_6.json"));
	EXPECT_EQ(Loaded(), 3);
	std::filesystem::create_directory(Path("replaced.json.bak"));
	files.KeepBackup(Numbered(2), true);
	EXPECT_TRUE(Files::Exists(Path("replaced.json.bak2")));
}

TEST_F(SaveFilesTest, AreGoneAfterADeletionThatWasCutShort) {
	Open().Write(Numbered(1));
	Files::Move(folder, folder + ".deleted");
	EXPECT_EQ(Loaded(), 0);
	EXPECT_FALSE(Files::FolderExists(folder + ".deleted"));
}

TEST_F(SaveFilesTest, AreDeletedAlsoBehindALinkAndWhereTheFolderCannotBeRenamed) {
	const std::string elsewhere = Files::Join(root.path(), "elsewhere");
	Files::CreateFolder(elsewhere);
	std::filesystem::create_directory_symlink(elsewhere, folder);
	Open().Write(Numbered(1));
	Open().DeleteAll();
	EXPECT_TRUE(Files::FilesIn(elsewhere).empty());

	Open().Write(Numbered(2));
	Files::WriteAllText(folder + ".deleted", "");
	Open().DeleteAll();
	EXPECT_FALSE(Files::FolderExists(folder));
}

// Wherever a file is cut, and whichever bit is flipped, an older save takes its place.
TEST_F(SaveFilesTest, SurviveDamage) {
	Open().Write(Numbered(1));
	SaveFiles files = Open();
	files.LoadData();
	files.Write(Numbered(2));
	const std::string whole = Files::ReadAllText(Path("sv_2.json"));

	const auto loadsOlder = [&](const std::string& damaged) {
		Files::WriteAllText(Path("sv_2.json"), damaged);
		log.lines.clear();
		const std::int32_t loaded = Loaded();
		if (loaded == 1) {
			EXPECT_FALSE(Files::Exists(Path("sv_2.json")));
			EXPECT_THAT(log.lines, Contains("error: Deleting corrupted file: " + Path("sv_2.json")));
		}
		return loaded == 1;
	};
	for (std::size_t length = 0; length < whole.size(); length += 7) {
		EXPECT_TRUE(loadsOlder(whole.substr(0, length))) << "cut to " << length;
	}
	for (std::size_t at = 0; at < whole.size(); ++at) {
		std::string flipped = whole;
		flipped[at] ^= char(1 << (at % 7));
		if (flipped[at] != whole[at] && at + 3 < whole.size()) {
			EXPECT_TRUE(loadsOlder(flipped)) << "flipped at " << at;
		}
	}
}

// A save without one of its storages serves only when no older one is whole.
TEST_F(SaveFilesTest, PreferAnOlderSaveToADamagedStorage) {
	const SaveSettings settings{"Tq7WmZbK4vNs8PhLe2YdRc5GuXa9JfHo", "qHwTnBvLcXmRkZpD", {}};
	const Cipher cipher(settings.key, settings.iv, CipherPadding::Zeros);
	const std::string damaged = R"({"Storages":{"FtueStorage":"{\"FailPower\":5}","RosterStorage":"{\"Cha"}})";
	Files::CreateFolder(folder);
	Files::WriteAllText(Path("sv_4.json"), ToBase64(cipher.Encrypt(damaged)));
	EXPECT_EQ(Loaded(), 5);
	Files::Move(Path("sv_4.json"), Path("sv_9.json"));
	Open().Write(Numbered(3));
	Files::Move(Path("sv_10.json"), Path("sv_2.json"));
	EXPECT_EQ(Loaded(), 3);
	EXPECT_THAT(Names(), ElementsAre("sv_2.json", "sv_4.json.bak", "sv_9.json.bak"));
}

TEST_F(SaveFilesTest, KeepTheOldSavesWhenTheDiskIsFull) {
	SaveFiles files = Open();
	for (int i = 1; i <= 4; ++i) files.Write(Numbered(i));

	// A file may not grow beyond 100 bytes now, which looks the same to who writes it.
	std::signal(SIGXFSZ, SIG_IGN);
	rlimit former{};
	getrlimit(RLIMIT_FSIZE, &former);
	const rlimit tight{100, former.rlim_max};
	setrlimit(RLIMIT_FSIZE, &tight);
	EXPECT_THROW(files.Write(Numbered(5)), FileException);
	setrlimit(RLIMIT_FSIZE, &former);

	EXPECT_THAT(Names(), ElementsAre("sv_1.json", "sv_2.json", "sv_3.json", "sv_4.json"));
	EXPECT_EQ(Loaded(), 4);
	files.Write(Numbered(5));
	EXPECT_EQ(Loaded(), 5);
}
