/*
 * Declares a service that takes reports about a chat message, a clan or a player, each with
 * reasons, a message and an optional email address. The public methods and the private Send all
 * return a Sent, and Send takes its details as a single Report. The four collaborators are held
 * through shared pointers, so this object shares their ownership.
 */
#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/reports/IUserReport.h"

namespace velmora {

// Adds the sender, game and country to a report and sends it.
class UserReport : public Owned, public IUserReport {
public:
	UserReport(std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<IPlatformNetworkingInternal> networking,
		std::shared_ptr<IPlatformIdentification> identification, std::shared_ptr<IPlatformDeviceInfo> device);

	Sent SendChatMessageReport(ReportReasons reasons, std::string message, std::string reportedAccountId,
		std::string chatMessageId, std::string chatMessage, std::int64_t chatMessageTimestamp,
		std::optional<std::string> email) override;
	Sent SendClanReport(ReportReasons reasons, std::string message, std::string reportedClanId, std::string clanName,
		std::string clanDescription, std::string clanTag, std::optional<std::string> email) override;
	Sent SendPlayerReport(ReportReasons reasons, std::string message, std::string reportedAccountId,
		std::string reportedAccountName, std::optional<std::string> email) override;

private:
	// Only declared here, so its fields can change without recompiling the files that include this
	// header. The code that defines or calls Send needs the full definition.
	struct Report;
	Sent Send(Report report);

	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformDeviceInfo> device;
};

} // namespace velmora
