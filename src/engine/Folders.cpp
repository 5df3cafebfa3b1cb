/*
 * Works out the app's folders from the user's XDG data folder and creates those that it writes to.
 */
#include "engine/Folders.h"

#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Log.h"

#include <cstdlib>

Folders Folders::In(const std::string& folder) {
	Folders folders;
	folders.persistent = Files::Join(folder, "data");
	folders.temporary = Files::Join(folder, "temporary");
	folders.device = Files::Join(folder, "device");
	folders.shipped = "content";
	return folders;
}

std::shared_ptr<Folders> Folders::MakeDefault() {
	const auto variable = [](const char* name) {
		const char* value = std::getenv(name);
		return std::string(value ? value : "");
	};
	std::string folder = variable("XDG_DATA_HOME");
	// An unset variable and an empty one count the same: both lead to .local/share below HOME.
	if (folder.empty()) folder = Files::Join(variable("HOME"), ".local/share");
	auto folders = std::make_shared<Folders>(In(Files::Join(folder, Device::Current().packageId)));
	Log::Guard("making the app's folders", [&] { folders->Create(); });
	return folders;
}

void Folders::Create() const {
	// The shipped folder is left out, so nothing here creates it.
	for (const std::string& folder : {persistent, temporary, device}) {
		Files::CreateFolder(folder);
	}
}
