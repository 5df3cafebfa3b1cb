/*
 * Declares the clans client, which holds the handler for queries, the provider for changes and
 * what keeps the player's sync going. The sync starts with Initialize and is driven by the
 * authentication event and the retry timer, both of which Dispose ends. Two flags record its
 * progress and decide whether a further Initialize is accepted.
 */
#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/clans/ClansProvider.h"
#include "velmora/platform/clans/IClansCenter.h"
#include "velmora/platform/core/RetryTimer.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

// The clans client: adds the player's id to each operation and reports results through callbacks. It syncs the player's
// clans after each authentication, and repeats that until it succeeds; operations do not wait for it.
class ClansCenter : public Owned, public IClansCenter, public IDisposable {
public:
	ClansCenter(std::shared_ptr<IPlatformIdentification> identification,
		std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IAnalytics> analytics,
		const std::shared_ptr<IPlatformLogger>& logger);
	// Calls onRefused while a sync is running or after one has succeeded.
	void Initialize(
		ClansOptions clansOptions, IPlatformAccountManagerInternal& accountManager, const OnFailure& onRefused);
	// Ends both triggers that could start Enable again. It does not cancel operations that are
	// already running, so their callbacks may still come.
	void Dispose() override {
		disposables.Dispose();
		retry->Dispose();
	}
	// True once a sync has succeeded, and still true after Dispose or a later failed sync.
	bool isInitialized() const override { return isInitialized_; }
	// Refers to the provider's cache, so the reference must not be kept beyond the life of this
	// object.
	const ClansCache& cache() const { return provider->cache(); }

	// The operations from here on do not check isInitialized(). Those that change a clan need a
	// signed-in player, since they read the account id when called.
	void CreateClan(const Clan& clan, Callback<Clan> onSuccess, OnFailure onFailure) override;
	void UpdateClan(const Clan& clan, Callback<> onSuccess, OnFailure onFailure) override;
	void GetClanById(const std::string& clanId, Callback<Clan> onSuccess, OnFailure onFailure) override;
	void SearchClans(
		const ClanQuery& query, Callback<std::vector<ClanSummary>> onSuccess, OnFailure onFailure) override;
	void JoinClan(const std::string& clanId, const std::string& membershipLevel, const std::string& message,
		Callback<JoinClanResult> onSuccess, OnFailure onFailure) override;
	void LeaveClan(const std::string& clanId, Callback<> onSuccess, OnFailure onFailure) override;
	void PromoteMember(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) override;
	void DemoteMember(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) override;
	void RemoveMember(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) override;
	void ApproveMembership(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) override;
	void DenyMembership(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) override;
	void TransferOwnership(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) override;
	void GetClanMembershipRequests(const std::string& clanId, Callback<std::vector<ClanMembershipRequest>> onSuccess,
		OnFailure onFailure) override;
	void GetPlayerMemberships(
		const std::string& playerId, Callback<std::vector<ClanMembership>> onSuccess, OnFailure onFailure) override;
	void GetPlayerMembershipRequests(const std::string& playerId,
		Callback<std::vector<ClanMembershipRequest>> onSuccess, OnFailure onFailure) override;
	void GetClanRecommendation(const ClanRecommendationFilter& filter, Callback<std::vector<ClanSummary>> onSuccess,
		OnFailure onFailure) override;

private:
	// Started by the authentication event, by the retry timer, and by Initialize if the player is
	// already authenticated.
	Task<> Enable();
	std::string player() const;

	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformLogger> logger;
	// Must stay declared before the provider, which is constructed from it; members are
	// initialized in the order of their declaration.
	std::shared_ptr<ClansHandler> handler;
	std::shared_ptr<ClansProvider> provider;
	ClansOptions options;
	// The lambda captures a raw `this` and must not run once the object is gone, hence the
	// WhileAlive around it.
	std::shared_ptr<RetryTimer> retry = Make<RetryTimer>(WhileAlive(this, [this] { Enable().Forget(); }));
	bool isInitialized_ = false;
	// True from an accepted Initialize until Enable has finished, with or without success.
	bool initializing = false;
	// Holds the subscription to the authentication event. Declared last, it is destroyed before
	// the members that Enable uses.
	Disposables disposables;
};

} // namespace velmora
