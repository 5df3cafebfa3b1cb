#pragma once

#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/mailbox/IMailbox.h"

namespace velmora {

// The REST client of the mailbox service. Throws MailboxException when an argument is missing or a request fails.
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
	// `data` is empty when the body cannot be parsed. `doing` describes the operation in error messages.
	template<class T>
	Task<PlatformNetworkResponse<T>> Send(
		const char* doing, HTTPMethod method, std::string route, RequestBody body = {}, HttpFields query = {});
	std::string ProjectId() const;
	std::string ClaimsRoute(HTTPMethod method) const;

	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	MailboxOptions options;
	std::string baseUrl;
};

} // namespace velmora
