#include "velmora/platform/friends/FriendsService.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/phone/Links.h"
#include "velmora/platform/core/Failures.h"

namespace velmora {

namespace {

constexpr char InviteAction[] = "friendsinvitetoken";

} // namespace

FriendsService::FriendsService(std::shared_ptr<IAnalytics> analytics,
	std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IDeepLinkService> deepLinkService,
	const std::shared_ptr<IPlatformLogger>& logger, FriendsOptions options)
	: analytics(std::move(analytics)),
	  deepLinkService(std::move(deepLinkService)),
	  logger(logger->WithPrefix("[Friends]")),
	  options(std::move(options)),
	  api(Make<FriendsAPI>(std::move(networking), this->logger, authenticated)) {}

void FriendsService::Start(IPlatformAccountManagerInternal& accountManager) {
	if (accountManager.authenticationStatus() == AuthenticationStatus::Authenticated) EnableCalls();
	disposables.Add(accountManager.onAuthenticated().Bind(this, &FriendsService::EnableCalls));
	const auto claim = [self = WeakFrom(this)](const CreateTokenResponse& token) {
		if (const auto service = self.lock()) service->ClaimInviteToken(token).Forget();
	};
	if (const auto token = deepLinkService->GetSessionParameter<CreateTokenResponse>(InviteAction)) claim(*token);
	disposables.Add(deepLinkService->Subscribe<CreateTokenResponse>(InviteAction, claim));
}

void FriendsService::Dispose() {
	disposables.Dispose();
	authenticated.TryCancel();
}

Task<Result<std::string>> FriendsService::GenerateInviteLink(bool copyToClipboard) {
	const auto token = co_await api->CreateToken();
	if (!token.IsSuccessful() || token.value().token.empty()) {
		logger->LogError("Failed to create invite token");
		co_return token.IsSuccessful() ? FailureWith("the response has no token") : token.exception();
	}
	const auto link = co_await deepLinkService->GenerateLink(InviteAction, token.value());
	const std::string& url = link.value().shortLink;
	if (url.empty()) {
		logger->LogError("Failed to generate invite link");
		co_return FailureWith("failed to generate invite link: " + MessageOfFailure(link.exception()));
	}
	if (copyToClipboard) Device::Current().SetClipboard(url);
	SendEvent("friends:LinkGenerated");
	logger->LogInfo("Successfully created new invite link");
	co_return url;
}

Task<> FriendsService::ClaimInviteToken(CreateTokenResponse token) {
	const std::string url = deepLinkService->onDeepLink().value().shortLink;
	bool isAnswered = false;
	const ScopeExit keepLink([&] {
		// The platform was disposed first, so the next one claims it.
		if (!isAnswered) ILinks::Current().unhandled().push_back(url);
	});
	const auto started = co_await api->ClaimToken(token);
	isAnswered = true;
	SendEvent(started.IsSuccessful() ? "friends:LinkClaimed" : "friends:LinkClaimFailed");
	Answer(options.onInviteClaimed, started);
}

void FriendsService::SendEvent(const std::string& name) const {
	if (analytics) analytics->SendEvent(name);
}

Task<Result<Paginated<Relationships>>> FriendsService::ListAllRelationships(std::string nextCursor) {
	return api->ListAllRelationships(std::move(nextCursor));
}

Task<Result<FriendshipStarted>> FriendsService::AcceptRelationshipInvite(const std::string& destinationAccountId) {
	return api->AcceptRelationshipInvite(destinationAccountId);
}

Task<Result<>> FriendsService::CreateRelationshipInvite(const std::string& destinationAccountId) {
	return api->ChangeRelationship(
		{"invites/create", "create relationship invite: ", "created relationship invite"}, destinationAccountId);
}

Task<Result<>> FriendsService::CancelRelationshipInvite(const std::string& destinationAccountId) {
	return api->ChangeRelationship(
		{"invites/cancel", "cancel relationship invite: ", "cancelled relationship invite"}, destinationAccountId);
}

Task<Result<>> FriendsService::RejectRelationshipInvite(const std::string& destinationAccountId) {
	return api->ChangeRelationship(
		{"invites/reject", "reject relationship invite: ", "rejected relationship invite"}, destinationAccountId);
}

Task<Result<>> FriendsService::DestroyFriendRelationship(const std::string& destinationAccountId) {
	return api->ChangeRelationship(
		{"friends/destroy", "destroy friendship: ", "destroyed friendship"}, destinationAccountId);
}

Task<Result<>> FriendsService::CreateBlockRelationship(const std::string& destinationAccountId) {
	return api->ChangeRelationship(
		{"blocks/create", "accept create block: ", "created block relationship"}, destinationAccountId);
}

Task<Result<>> FriendsService::DestroyBlockRelationship(const std::string& destinationAccountId) {
	return api->ChangeRelationship(
		{"blocks/destroy", "destroy block: ", "destroyed block relationship"}, destinationAccountId);
}

} // namespace velmora
