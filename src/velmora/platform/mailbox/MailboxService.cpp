#include "velmora/platform/mailbox/MailboxService.h"

namespace velmora {

template<class T>
Task<Result<T>> MailboxService::Guard(std::string doing, Task<T> operation) {
	try {
		if constexpr (std::is_void_v<T>) {
			co_await operation;
			co_return Result<>();
		} else {
			co_return co_await operation;
		}
	} catch (const MailboxException& failure) {
		logger->LogError("Mailbox error: " + failure.message());
		co_return std::current_exception();
	} catch (const std::exception& fault) {
		logger->LogError("Unexpected error " + doing + ": " + fault.what());
		co_return std::make_exception_ptr(MailboxException("Unexpected error while " + doing + ": " + fault.what()));
	}
}

Task<Result<MailsResponse>> MailboxService::GetMails() { return Guard("loading mails", mailboxApi->GetMails()); }

Task<Result<ClaimsResponse>> MailboxService::GetClaims() { return Guard("getting claims", mailboxApi->GetClaims()); }

Task<Result<>> MailboxService::MarkAsClaimed(std::string claimId) {
	return Guard("marking claim as claimed", mailboxApi->MarkAsClaimed(std::move(claimId)));
}

Task<Result<ClaimsResponse>> MailboxService::AddClaim(
	std::string message, MailResources resources, std::string sourceName, std::string sourceId) {
	return Guard("adding claim",
		mailboxApi->AddClaim(std::move(message), std::move(resources), std::move(sourceName), std::move(sourceId)));
}

} // namespace velmora
