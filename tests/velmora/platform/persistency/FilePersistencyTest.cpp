/*
 * Checks that one object is written to a file as JSON and read back, and which paths, contents and
 * parameters are refused.
 */
#include "velmora/platform/persistency/FilePersistency.h"
#include "kit/TestFolder.h"
#include "velmora/engine/device/Files.h"

#include <gtest/gtest.h>

namespace {

struct Note {
	std::string text;
	std::optional<std::string> author;
	void List(Members& m) { m("text", text)("author", author); }
};

} // namespace

TEST(FilePersistencyTest, KeepsOneObjectInAFile) {
	const TestFolder folder;
	const std::string path = Files::Join(folder.path(), "note.json");
	FilePersistency file(path, std::make_shared<JsonSerializer>());
	EXPECT_FALSE(file.Read<Note>());
	file.Write(Note{"Grüße", {}});
	EXPECT_EQ(Files::ReadAllBytes(path), "{\"text\":\"Grüße\",\"author\":null}");
	EXPECT_EQ(file.Read<Note>()->text, "Grüße");

	// A JSON null reads as no object, just like a file that does not exist, while the cut-off text
	// below throws.
	Files::WriteAllText(path, "null");
	EXPECT_FALSE(file.Read<Note>());
	Files::WriteAllText(path, "{\"text\":");
	EXPECT_THROW(file.Read<Note>(), JsonException);
	file.Delete();
	// Deleting a file that is already gone is no error.
	file.Delete();
	EXPECT_FALSE(file.Read<Note>());

	// The folder does not exist, and Write() does not create it.
	FilePersistency lost(Files::Join(folder.path(), "missing/note.json"), std::make_shared<JsonSerializer>());
	EXPECT_THROW(lost.Write(Note()), FileException);
}

TEST(FilePersistencyTest, RefusesToBeMadeWithoutPathOrSerializer) {
	const auto serializer = std::make_shared<JsonSerializer>();
	EXPECT_THROW(FilePersistency("", serializer), InvalidFilePersistencyParametersException);
	// The length is given because the text would otherwise end at the NUL and become the valid
	// path "a".
	EXPECT_THROW(FilePersistency(std::string("a\0b", 3), serializer), InvalidFilePersistencyParametersException);
	try {
		FilePersistency("notes.json", nullptr);
		FAIL();
	} catch (const InvalidFilePersistencyParametersException& exception) {
		EXPECT_EQ(exception.message(),
			"Error trying to create new FilePersistency with parameters: filepath: `notes.json`, serializer: ``");
	}
}
