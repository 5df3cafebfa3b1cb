#include "kit/TestFolder.h"

#include "velmora/engine/device/Files.h"

#include <cstdlib>
#include <filesystem>

static std::string MakeFolder() {
	std::string path = std::filesystem::temp_directory_path() / "test-XXXXXX";
	if (!::mkdtemp(path.data())) throw std::runtime_error(path + " cannot be made");
	// The default folders are made before they are first replaced: here, and not in the home folder.
	[[maybe_unused]] static const int isSet = ::setenv("XDG_DATA_HOME", path.c_str(), true);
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
