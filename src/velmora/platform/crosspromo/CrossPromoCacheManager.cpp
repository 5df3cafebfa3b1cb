#include "velmora/platform/crosspromo/CrossPromoCacheManager.h"

#include "velmora/engine/device/Files.h"

namespace velmora::CrossPromo {

CrossPromoCacheManager::CrossPromoCacheManager(const std::shared_ptr<IPlatformLogger>& logger,
	std::shared_ptr<IFileSystem> fileSystem, const std::string& rootPath)
	: logger(logger->WithPrefix("[CrossPromoCacheManager]")),
	  fileSystem(std::move(fileSystem)),
	  folder(Files::Join(rootPath, CrossPromoCacheFolderName)) {}

std::string CrossPromoCacheManager::PathOf(const std::string& cacheId) const {
	return Files::Join(folder, cacheId + ".json");
}

void CrossPromoCacheManager::Write(const std::string& cacheId, std::string_view json) {
	try {
		if (!fileSystem->DirectoryExists(folder)) fileSystem->CreateDirectory(folder);
		fileSystem->WriteAllBytes(PathOf(cacheId), json);
	} catch (const Exception& failure) {
		logger->LogError(
			"[CrossPromo Cache] Failed to save cross promo cache data due to IO error: " + failure.message());
	}
}

void CrossPromoCacheManager::Read(const std::string& cacheId, const std::function<void(const JsonMember&)>& readEntry) {
	try {
		if (!fileSystem->Exists(PathOf(cacheId))) return;
		const JsonValue json = JsonValue::Parse(fileSystem->ReadAllBytes(PathOf(cacheId)));
		for (const JsonMember& entry : json.members()) {
			if (!entry.value.IsNull()) readEntry(entry);
		}
	} catch (const Exception& failure) {
		logger->LogWarning("[CrossPromo Cache] Failed to load " + cacheId + ": " + failure.message());
	}
}

} // namespace velmora::CrossPromo
