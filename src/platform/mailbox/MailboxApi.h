#pragma once

#include "platform/core/networking/IPlatformNetworkingInternal.h"
#include "platform/device/IPlatformDeviceInfo.h"
#include "platform/device/IPlatformIdentification.h"
#include "platform/mailbox/IMailbox.h"

namespace Velmora {

// The REST client of the mailbox service. It throws MailboxException for a missing argument, before anything is sent,
// and for a response that failed.
class MailboxApi : public Owned {
public:
	MailboxApi(std::shared_ptr<IPlatformNetworkingInternal> networking,
		std::shared_ptr<IPlatformIdentification> identification, std::shared_ptr<IPlatformDeviceInfo> deviceInfo,
		MailboxOptions options);

	Task<MailsResponse> GetMails();
	Task<ClaimsResponse> GetClaims();
	Task<> MarkAsClaimed(std::string claimId);
	Task<ClaimsResponse> AddClaim(
		std::string message, MailResources resources, std::string sourceName, std::string sourceId);

private:
	// Absent for a body that cannot be read. "Doing" names the operation in the text of an unexpected error.
	template<class T>
	Task<std::optional<T>> Send(
		const char* doing, HTTPMethod method, std::string route, RequestBody body = {}, HttpFields query = {});
	std::string ProjectId() const;
	std::string ClaimsRoute(HTTPMethod method) const;

	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	MailboxOptions options;
	std::string baseUrl;
};

} // namespace Velmora
