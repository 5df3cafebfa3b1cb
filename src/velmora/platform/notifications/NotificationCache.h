#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/time/DateTime.h"

namespace velmora {

// The data of a scheduled notification that analytics needs when it is delivered.
struct ScheduledNotification {
	DateTime fireDate{};
	std::optional<std::string> channelId{};
	std::optional<std::string> campaignId{};
	std::optional<std::string> customId{};

	void List(Members& m) {
		m("fireDate", fireDate)("channelId", channelId)("campaignId", campaignId);
		m("customId", customId);
	}
};

// Scheduled notifications whose delivery has not been reported yet, by id. Stored in a file, so that the next start can
// report those delivered in the meantime. An unreadable file counts as empty.
class NotificationCache {
public:
	explicit NotificationCache(const std::string& fileName);

	// Call Save to store changes.
	OrderedMap<std::string, ScheduledNotification> scheduledNotifications;

	std::vector<std::string> GetExpiredNotifications() const;
	void Save() const;
	// Also deletes the file.
	void Clear();

private:
	std::string path;
};

} // namespace velmora
