#pragma once

#include "base/collections/OrderedMap.h"
#include "base/records/Members.h"
#include "base/time/DateTime.h"

namespace Velmora {

// What analytics need to know of a notification when it is delivered.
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

// The notifications that are scheduled and not yet seen delivered, by id. They are kept in a file, so that the next
// start can report those that came due meanwhile. A file that cannot be read counts as empty.
class NotificationCache {
public:
	explicit NotificationCache(const std::string& fileName);

	// Changes reach the file with the next Save.
	OrderedMap<std::string, ScheduledNotification> scheduledNotifications;

	std::vector<std::string> GetExpiredNotifications() const;
	void Save() const;
	// Deletes the file too.
	void Clear();

private:
	std::string path;
};

} // namespace Velmora
