/*
 * Checks file operations on a real disk, inside a test folder that Folders::Current points to.
 * Failures must tell a missing file, a missing folder and other errors apart, since callers act
 * differently on each. The last test kills a writing process again and again to show that a file
 * is replaced as a whole.
 */
#include "velmora/engine/device/Files.h"

#include "kit/TestFolder.h"
#include "velmora/base/Exception.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

class FilesTest : public testing::Test {
protected:
	std::string In(const std::string& name) { return Files::Join(Folders::Current().persistent, name); }

	TestFolder folder;
};

TEST_F(FilesTest, MovingNeverReplacesAndWritingKeepsWhatIsBehind) {
	Files::WriteAllText(In("a"), "first");
	Files::WriteAllText(In("b"), "second");
	EXPECT_THROW(Files::Move(In("a"), In("b")), FileException);
	EXPECT_THROW(Files::Copy(In("a"), In("b")), FileException);
	EXPECT_EQ(Files::ReadAllText(In("b")), "second");

	// The third argument allows replacing, which is refused without it.
	Files::Copy(In("a"), In("b"), true);
	EXPECT_EQ(Files::ReadAllText(In("b")), "first");
	// OpenWrite overwrites from the start and keeps the rest, so "first" becomes "FIrst". Create
	// empties the file.
	Files::OpenWrite(In("b")).Write("FI");
	EXPECT_EQ(Files::ReadAllText(In("b")), "FIrst");
	Files::Create(In("b"));
	EXPECT_EQ(Files::ReadAllText(In("b")), "");
}

TEST_F(FilesTest, FailuresSayWhetherFileOrFolderIsMissing) {
	EXPECT_THROW(Files::ReadAllText(In("none")), FileNotFoundException);
	EXPECT_THROW(Files::ReadAllText(In("none/a")), FolderNotFoundException);
	EXPECT_THROW(Files::WriteAllText(In("none/a"), ""), FolderNotFoundException);
	EXPECT_THROW(Files::FilesIn(In("none")), FolderNotFoundException);
	EXPECT_NO_THROW(Files::Delete(In("none")));
	// A missing file has a fixed early date here instead of an exception.
	EXPECT_EQ(Files::LastWriteTime(In("none")).ToText(), "1601-01-01T00:00:00Z");

	Files::CreateFolder(In("x/y"));
	// The three leading bytes are the UTF-8 byte order mark, which reading as text removes.
	Files::WriteAllText(In("x/y/a"), "\xEF\xBB\xBFmarked");
	EXPECT_EQ(Files::ReadAllText(In("x/y/a")), "marked");
	// Without the second argument set, a folder that is not empty is refused.
	EXPECT_THROW(Files::DeleteFolder(In("x"), false), FileException);
	Files::DeleteFolder(In("x"), true);
	EXPECT_FALSE(Files::FolderExists(In("x")));
}

// A denied access would pass for a new device. A link to itself fails for the administrator, too.
TEST_F(FilesTest, OnlyAMissingFileDoesNotExist) {
	std::filesystem::create_symlink("loop", In("loop"));
	EXPECT_THROW(Files::Exists(In("loop/a")), FileException);
	EXPECT_THROW(Files::FolderExists(In("loop")), FileException);
	Files::WriteAllText(In("a"), "");
	// Neither a path below a plain file nor a name of 999 characters, beyond the usual limit of
	// 255, can exist, so these are plain absences too.
	for (const std::string& name :
		{std::string("none"), std::string("none/a"), std::string("a/b"), std::string(999, 'a')})
		EXPECT_FALSE(Files::Exists(In(name))) << name;
}

// Else whoever reads it would wait for ever, and the app could not end.
TEST_F(FilesTest, APipeInAFilesPlaceIsEmpty) {
	ASSERT_EQ(::mkfifo(In("pipe").c_str(), 0600), 0);
	EXPECT_EQ(Files::ReadAllText(In("pipe")), "");
}

TEST_F(FilesTest, ListsByPattern) {
	Files::CreateFolder(In("sub"));
	for (const char* name : {"b.json", "a.json", "[a].json", "a.txt", "sub/c.json"}) {
		Files::WriteAllText(In(name), "");
	}
	// The order is by bytes, where the bracket comes before the small letters.
	const std::vector<std::string> here = {In("[a].json"), In("a.json"), In("b.json")};
	EXPECT_EQ(Files::FilesIn(folder.path() + "/data", "*.json", false), here);
	// The question mark stands for exactly one character, so "[a].json" is left out.
	EXPECT_EQ(Files::FilesIn(folder.path() + "/data", "?.json", true),
		(std::vector<std::string>{In("a.json"), In("b.json"), In("sub/c.json")}));
	// Brackets are taken literally. Read as a set of characters, the pattern would find a.json and
	// a.txt.
	EXPECT_EQ(Files::FilesIn(folder.path() + "/data", "[a].*", true), std::vector<std::string>{In("[a].json")});
	EXPECT_EQ(Files::FoldersIn(folder.path() + "/data"), std::vector<std::string>{In("sub")});
}

TEST_F(FilesTest, NamesFromOutsideStayInTheirFolder) {
	EXPECT_EQ(Files::JoinPlain("saves", "5f0c.save"), "saves/5f0c.save");
	// The length is given for the name with a zero byte, which would otherwise end at that byte.
	for (const std::string& name :
		{std::string(), std::string("."), std::string(".."), std::string("../a"), std::string("a/b"),
			std::string("/etc"), std::string("a\\b"), std::string("a\0b", 3), std::string("a\n")}) {
		EXPECT_THROW(Files::JoinPlain("saves", name), ArgumentException) << name;
	}
}

// A process that is killed while it writes leaves the old file or the new one.
TEST_F(FilesTest, AKilledWriterLeavesAWholeFile) {
	const std::string path = In("save");
	// Different letters and lengths make a mixed or shortened file show.
	const std::string contents[] = {std::string(3'000'000, 'a'), std::string(2'000'000, 'b')};
	Files::WriteAllBytes(path, contents[0]);
	// The wait before the kill grows from 2 to 15.3 milliseconds, so that it hits different
	// moments of writing.
	for (int round = 0; round < 20; ++round) {
		const pid_t writer = ::fork();
		if (writer == 0) {
			// The child writes until it is killed and so never returns into the test framework.
			for (int i = 0;; ++i) {
				Files::WriteAllBytes(path, contents[i % 2]);
			}
		}
		::usleep(static_cast<useconds_t>(2000 + 700 * round));
		::kill(writer, SIGKILL);
		::waitpid(writer, nullptr, 0);
		const std::string found = Files::ReadAllBytes(path);
		ASSERT_TRUE(found == contents[0] || found == contents[1]) << found.size();
	}
	// Allows the file itself and one leftover after twenty kills.
	EXPECT_LE(Files::FilesIn(folder.path() + "/data").size(), 2u) << "killed writers leave more and more behind";
}
