#include "velmora/engine/device/Folders.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Files.h"

#include <cstdlib>
#include <filesystem>
#include <pwd.h>
#include <unistd.h>

namespace velmora {

// The content lies beside the program when the game is installed, else above it: here in the build folder.
static std::string FindShipped() {
	std::error_code error;
	auto folder = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
	while (!folder.empty()) {
		if (std::filesystem::is_directory(folder / "content", error)) return (folder / "content").string();
		if (folder == folder.parent_path()) break;
		folder = folder.parent_path();
	}
	return "content";
}

static std::string Variable(const char* name) {
	const char* value = std::getenv(name);
	return value ? value : "";
}

// A service or a cron job may be started without HOME.
static std::string FindHome() {
	if (std::string home = Variable("HOME"); !home.empty()) return home;
	const passwd* user = ::getpwuid(::getuid());
	return user && user->pw_dir ? user->pw_dir : "";
}

Folders Folders::In(const std::string& folder) {
	Folders folders;
	folders.persistent = Files::Join(folder, "data");
	folders.temporary = Files::Join(folder, "temporary");
	folders.device = Files::Join(folder, "device");
	folders.shipped = FindShipped();
	return folders;
}

// ProcessWide::Use creates the default instance first, even though it only replaces it.
static bool isDefaultUnwanted = false;
static bool isDefaultMade = false;

void Folders::UseFolder(const std::string& folder) {
	isDefaultUnwanted = true;
	Use(std::make_shared<Folders>(In(folder)));
}

std::shared_ptr<Folders> Folders::MakeDefault() {
	if (isDefaultUnwanted) return nullptr;
	std::string folder = Variable("XDG_DATA_HOME");
	if (folder.empty()) folder = Files::Join(FindHome(), ".local/share");
	auto folders = std::make_shared<Folders>(In(Files::Join(folder, Device::Current().packageId())));
	Log::Guard("making the app's folders", [&] { folders->Create(); });
	isDefaultMade = true;
	return folders;
}

bool Folders::areNamed() { return isDefaultMade; }

void Folders::Create() const {
	for (const std::string& folder : {persistent, temporary, device}) {
		Files::CreateFolder(folder);
	}
}

} // namespace velmora
