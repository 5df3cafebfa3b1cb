#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <string>
#include <vector>

namespace velmora {

struct AnalyticsParameter {
	std::string key;
	std::string value;
};

// Who sends the events: stamped on each by the sender.
struct AnalyticsIdentity {
	bool isDebugBuild = false;
	std::string applicationId;
	std::string accountId;
	std::string deviceId;
	std::string installId;
	std::string firstInstallDate;
	std::string gameVersion;
	std::string gameBuildNumber;
	bool isReinstall = false;
	std::string legacyApplicationId;
};

// Queues analytics events and uploads them on its own schedule. It also measures the length of each session.
class IAnalyticsSender : public ProcessWide<IAnalyticsSender> {
public:
	virtual ~IAnalyticsSender() = default;
	// On a desktop: a file in the device's folder, one line of JSON for each event.
	static std::shared_ptr<IAnalyticsSender> MakeDefault();

	// A second start, after a restart of the game, replaces the identity.
	virtual void Start(const AnalyticsIdentity& identity) = 0;
	// A one-time event is one that counts only once for each install.
	virtual void Send(const std::string& eventId, std::vector<AnalyticsParameter> parameters, bool oneTime) = 0;
	// Sent along with every later event.
	virtual void SetHeader(const std::string& key, const std::string& value) = 0;
	virtual void UploadNow() = 0;
	// The length of a session that has ended, in milliseconds.
	virtual IEventBinder<double>& sessionClosed() = 0;
};

} // namespace velmora
