#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/RetryTimer.h"
#include "velmora/platform/deeplinks/IDeepLinkService.h"
#include "velmora/platform/friends/FriendsAPI.h"

namespace velmora {

// Manages friends through FriendsAPI. It also puts invite tokens into deep links, and accepts the invite when such a
// link opens the app.
class FriendsService : public Owned, public IFriendsService, public IDisposable {
public:
	// `analytics` may be null.
	FriendsService(std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformNetworkingInternal> networking,
		std::shared_ptr<IDeepLinkService> deepLinkService, const std::shared_ptr<IPlatformLogger>& logger,
		FriendsOptions options);
	void Start(IPlatformAccountManagerInternal& accountManager);
	void Dispose() override;

	Task<Result<std::string>> GenerateInviteLink(bool copyToClipboard) override;
	Task<Result<Paginated<Relationships>>> ListAllRelationships(std::string nextCursor) override;
	Task<Result<FriendshipStarted>> AcceptRelationshipInvite(const std::string& destinationAccountId) override;
	Task<Result<>> CreateRelationshipInvite(const std::string& destinationAccountId) override;
	Task<Result<>> CancelRelationshipInvite(const std::string& destinationAccountId) override;
	Task<Result<>> RejectRelationshipInvite(const std::string& destinationAccountId) override;
	Task<Result<>> DestroyFriendRelationship(const std::string& destinationAccountId) override;
	Task<Result<>> CreateBlockRelationship(const std::string& destinationAccountId) override;
	Task<Result<>> DestroyBlockRelationship(const std::string& destinationAccountId) override;

private:
	// An invite link that the service has not answered yet.
	struct OpenedInvite {
		CreateTokenResponse token;
		std::string url;
		bool isFailureTold = false;
	};

	void EnableCalls() { authenticated.TrySet(); }
	void OpenInvite(const CreateTokenResponse& token);
	// Oldest first. Those that the service cannot answer now are tried again later.
	Task<> ClaimInvites();
	void SendEvent(const std::string& name) const;

	std::shared_ptr<IAnalytics> analytics;
	std::shared_ptr<IDeepLinkService> deepLinkService;
	std::shared_ptr<IPlatformLogger> logger;
	FriendsOptions options;
	Completion<> authenticated;
	std::shared_ptr<FriendsAPI> api;
	std::vector<OpenedInvite> invites;
	bool isClaiming = false;
	std::shared_ptr<RetryTimer> retry = Make<RetryTimer>(WhileAlive(this, [this] { ClaimInvites().Forget(); }));
	Disposables disposables;
};

} // namespace velmora
