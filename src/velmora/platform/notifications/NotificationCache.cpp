#include "velmora/platform/notifications/NotificationCache.h"

#include "velmora/base/records/Record.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Folders.h"

namespace velmora {

namespace {

void WarnOf(const FileException& fault) {
	Log::Warning("[NotificationCenter] Failed to save data due to IO error: " + fault.message());
}

} // namespace

NotificationCache::NotificationCache(const std::string& fileName)
	: path(Files::Join(Folders::Current().persistent, fileName)) {
	try {
		if (Files::Exists(path))
			scheduledNotifications = FromJson<decltype(scheduledNotifications)>(Files::ReadAllText(path));
	} catch (const Exception&) {
		// This only affects reports of deliveries, so a warning is enough.
	}
}

std::vector<std::string> NotificationCache::GetExpiredNotifications() const {
	std::vector<std::string> ids;
	for (const auto& [id, notification] : scheduledNotifications)
		if (notification.fireDate.ToUtc() <= DateTime::UtcNow()) ids.push_back(id);
	return ids;
}

void NotificationCache::Save() const {
	try {
		Files::CreateFolder(Folders::Current().persistent);
		Files::WriteAllText(path, ToJson(scheduledNotifications));
	} catch (const FileException& fault) {
		WarnOf(fault);
	}
}

void NotificationCache::Clear() {
	scheduledNotifications.Clear();
	try {
		Files::Delete(path);
	} catch (const FileException& fault) {
		WarnOf(fault);
	}
}

} // namespace velmora
