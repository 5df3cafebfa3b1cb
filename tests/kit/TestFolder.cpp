#include "kit/TestFolder.h"

#include "velmora/engine/device/Files.h"

#include <cstdlib>
#include <filesystem>

static std::string MakeFolder() {
	std::string path = std::filesystem::temp_directory_path() / "test-XXXXXX";
	if (!::mkdtemp(path.data())) throw std::runtime_error(path + " cannot be made");
	return path;
}

TestFolder::TestFolder()
	: path_(MakeFolder()),
	  folders(std::make_shared<Folders>(Folders::In(path_))),
	  preferences(Preferences::MakeDefault()) {
	Folders::Current().Create();
}

TestFolder::~TestFolder() { std::filesystem::remove_all(path_); }

void TestFolder::RestartProcess() { Preferences::Use(Preferences::MakeDefault()); }
