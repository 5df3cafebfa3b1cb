#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/mailbox/MailboxApi.h"

namespace velmora {

// The mailbox implementation: converts exceptions of the REST client to log entries and failed results.
class MailboxService : public Owned, public IMailboxInternal {
public:
	MailboxService(std::shared_ptr<MailboxApi> mailboxApi, const std::shared_ptr<IPlatformLogger>& logger)
		: mailboxApi(std::move(mailboxApi)), logger(logger->WithPrefix("[Mailbox]")) {}

	Task<Result<MailsResponse>> GetMails() override;
	Task<Result<ClaimsResponse>> GetClaims() override;
	Task<Result<>> MarkAsClaimed(std::string claimId) override;
	Task<Result<ClaimsResponse>> AddClaim(
		std::string message, MailResources resources, std::string sourceName, std::string sourceId) override;

private:
	template<class T>
	Task<Result<T>> Guard(std::string doing, Task<T> operation);

	std::shared_ptr<MailboxApi> mailboxApi;
	std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora
