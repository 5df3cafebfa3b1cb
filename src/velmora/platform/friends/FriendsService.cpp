#include "velmora/platform/friends/FriendsService.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/phone/Links.h"
#include "velmora/platform/core/Failures.h"

namespace velmora {

namespace {

using Standing = FriendsAPI::Standing;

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
		if (const auto service = self.lock()) service->OpenInvite(token);
	};
	if (const auto token = deepLinkService->GetSessionParameter<CreateTokenResponse>(InviteAction)) claim(*token);
	disposables.Add(deepLinkService->Subscribe<CreateTokenResponse>(InviteAction, claim));
}

void FriendsService::Dispose() {
	disposables.Dispose();
	retry->Dispose();
	// The next platform claims them.
	for (const OpenedInvite& invite : std::exchange(invites, {})) ILinks::Current().unhandled().push_back(invite.url);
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

void FriendsService::OpenInvite(const CreateTokenResponse& token) {
	const auto known = std::ranges::find(
		invites, token.token, [](const OpenedInvite& invite) { return invite.token.token; });
	if (known == invites.end())
		invites.push_back({token, deepLinkService->onDeepLink().value().shortLink});
	else
		known->isFailureTold = false;
	ClaimInvites().Forget();
}

Task<> FriendsService::ClaimInvites() {
	if (std::exchange(isClaiming, true)) co_return;
	const ScopeExit end([this] { isClaiming = false; });
	do {
		for (std::size_t next = 0; next < invites.size();) {
			const auto started = co_await api->ClaimToken(invites[next].token);
			if (invites.empty()) co_return; // disposed meanwhile
			const bool isAnswered = started.IsSuccessful() || IsRefusal(started.exception());
			const bool isNews = !std::exchange(invites[next].isFailureTold, true) || isAnswered;
			if (isAnswered)
				invites.erase(invites.begin() + next);
			else
				++next;
			if (isNews) {
				SendEvent(started.IsSuccessful() ? "friends:LinkClaimed" : "friends:LinkClaimFailed");
				Answer(options.onInviteClaimed, started);
			}
		}
	} while (!std::ranges::all_of(invites, &OpenedInvite::isFailureTold)); // the player has opened one again meanwhile
	if (invites.empty())
		retry->OnSuccess();
	else
		retry->OnFailure();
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
	return api->ChangeRelationship({"invites/create", "create relationship invite: ", "created relationship invite",
									   [](const Standing& other) { return other.isInvited || other.isFriend; }},
		destinationAccountId);
}

Task<Result<>> FriendsService::CancelRelationshipInvite(const std::string& destinationAccountId) {
	return api->ChangeRelationship({"invites/cancel", "cancel relationship invite: ", "cancelled relationship invite",
									   [](const Standing& other) { return !other.isInvited && !other.isFriend; }},
		destinationAccountId);
}

Task<Result<>> FriendsService::RejectRelationshipInvite(const std::string& destinationAccountId) {
	return api->ChangeRelationship({"invites/reject", "reject relationship invite: ", "rejected relationship invite",
									   [](const Standing& other) { return !other.hasInvited && !other.isFriend; }},
		destinationAccountId);
}

Task<Result<>> FriendsService::DestroyFriendRelationship(const std::string& destinationAccountId) {
	return api->ChangeRelationship({"friends/destroy", "destroy friendship: ", "destroyed friendship",
									   [](const Standing& other) { return !other.isFriend; }},
		destinationAccountId);
}

Task<Result<>> FriendsService::CreateBlockRelationship(const std::string& destinationAccountId) {
	return api->ChangeRelationship({"blocks/create", "accept create block: ", "created block relationship",
									   [](const Standing& other) { return other.isBlocked; }},
		destinationAccountId);
}

Task<Result<>> FriendsService::DestroyBlockRelationship(const std::string& destinationAccountId) {
	return api->ChangeRelationship({"blocks/destroy", "destroy block: ", "destroyed block relationship",
									   [](const Standing& other) { return !other.isBlocked; }},
		destinationAccountId);
}

} // namespace velmora
