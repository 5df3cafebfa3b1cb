/*
 * Starts clan operations as coroutines and delivers their results through callbacks. Operations
 * that change a clan go through ClansProvider with the signed-in player's id, while queries go
 * straight to ClansHandler; Report wraps both kinds and turns a ClanException into a call of
 * onFailure. Separately, Initialize subscribes to authentication, and Enable then syncs the
 * player, decides about a retry and informs the game through options.initialized.
 */
#include "velmora/platform/clans/ClansCenter.h"

#include "velmora/platform/clans/ClanErrors.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora {

namespace {

// Takes its arguments by value, because the coroutine can outlive the call that started it and
// references would then dangle. Only a ClanException leads to onFailure; other exceptions stay
// with the task.
template<class T, class OnSuccess>
Task<> Report(Task<T> operation, OnSuccess onSuccess, IClansCenter::OnFailure onFailure) {
	try {
		// A void result cannot be passed on as an argument, so this case awaits first and then
		// answers without one.
		if constexpr (std::is_void_v<T>) {
			co_await operation;
			Answer(onSuccess);
		} else {
			Answer(onSuccess, co_await operation);
		}
	} catch (const ClanException& failure) {
		Answer(onFailure, failure.error);
	}
}

} // namespace

// The tenant id is read once here and handed to the handler and the analytics.
ClansCenter::ClansCenter(std::shared_ptr<IPlatformIdentification> identification,
	std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IAnalytics> analytics,
	const std::shared_ptr<IPlatformLogger>& logger)
	: identification(identification),
	  logger(logger->WithPrefix("[Clans]")),
	  handler(Make<ClansHandler>(std::move(networking), identification->tenantId())),
	  provider(Make<ClansProvider>(handler, ClansAnalytics(std::move(analytics), identification->tenantId()))) {}

void ClansCenter::Initialize(
	ClansOptions clansOptions, IPlatformAccountManagerInternal& accountManager, const OnFailure& onRefused) {
	if (isInitialized_ || initializing) {
		logger->LogError("Ignoring request to initialize Clans because it was already requested before");
		return Answer(onRefused,
			{ClanErrorType::InitializationAlreadyTriggered, "Clans SDK initialization can only be triggered once."});
	}
	// Stays set while waiting for the authentication as well. Enable clears it at its end, so
	// after a failed sync Initialize is accepted again.
	initializing = true;
	options = std::move(clansOptions);
	// Drops the subscription of an earlier Initialize whose sync failed; otherwise one
	// authentication would start Enable twice.
	disposables.Dispose();
	disposables.Add(accountManager.onAuthenticated().Bind(this, [this] { Enable().Forget(); }));
	// Covers a player who was authenticated before the subscription above.
	if (accountManager.authenticationStatus() == AuthenticationStatus::Authenticated) Enable().Forget();
}

// Runs for authentications and for retries alike, so options.initialized can be called several
// times, for example first with an error and later with the client.
Task<> ClansCenter::Enable() {
	std::optional<ClanError> error;
	try {
		co_await provider->Initialize(player());
		// Not reset anywhere, so a later sync that fails leaves it true.
		isInitialized_ = true;
		logger->LogInfo("Clans service was successfully initialized");
	} catch (const ClanException& failure) {
		error = failure.error;
		logger->LogError(
			"Failed to initialize the Clans service because the clans service could not create/retrieve player: {0}",
			{}, {error->ToText()});
	}
	initializing = false;
	// A failure asks for a retry only if the settings give a clans host. Without one the timer is
	// told of a success, although the callback below still receives the error.
	const bool hasAddress = !PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::clansHost).empty();
	if (error && hasAddress)
		retry->OnFailure();
	else
		retry->OnSuccess();
	// Comes last, when both flags are up to date, so the callback can query them or call
	// Initialize again after a failure. It gets either the client or an error, and null in place
	// of the client on failure.
	if (options.initialized) options.initialized(error ? nullptr : SharedFrom(this), error);
}

// Read anew for each operation, so that it follows a change of account. The identification must
// have a player by then.
std::string ClansCenter::player() const { return identification->player()->accountId(); }

// The pattern of the operations below: the method returns without waiting for the task, and the
// outcome arrives through one of the callbacks.
void ClansCenter::CreateClan(const Clan& clan, Callback<Clan> onSuccess, OnFailure onFailure) {
	Report(provider->CreateClan(player(), clan), onSuccess, onFailure).Forget();
}

void ClansCenter::UpdateClan(const Clan& clan, Callback<> onSuccess, OnFailure onFailure) {
	Report(provider->UpdateClan(player(), clan), onSuccess, onFailure).Forget();
}

void ClansCenter::GetClanById(const std::string& clanId, Callback<Clan> onSuccess, OnFailure onFailure) {
	Report(handler->GetClanById(clanId), onSuccess, onFailure).Forget();
}

void ClansCenter::SearchClans(
	const ClanQuery& query, Callback<std::vector<ClanSummary>> onSuccess, OnFailure onFailure) {
	Report(handler->SearchClans(query), onSuccess, onFailure).Forget();
}

void ClansCenter::JoinClan(const std::string& clanId, const std::string& membershipLevel, const std::string& message,
	Callback<JoinClanResult> onSuccess, OnFailure onFailure) {
	Report(provider->JoinClan(player(), clanId, membershipLevel, message), onSuccess, onFailure).Forget();
}

void ClansCenter::LeaveClan(const std::string& clanId, Callback<> onSuccess, OnFailure onFailure) {
	Report(provider->LeaveClan(player(), clanId), onSuccess, onFailure).Forget();
}

// Promoting, demoting, removing, approving and denying share one provider method and differ in its
// first argument.
void ClansCenter::PromoteMember(
	const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) {
	Report(provider->ChangeMembership(ClansProvider::PromoteMember, player(), clanId, userId), onSuccess, onFailure)
		.Forget();
}

void ClansCenter::DemoteMember(
	const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) {
	Report(provider->ChangeMembership(ClansProvider::DemoteMember, player(), clanId, userId), onSuccess, onFailure)
		.Forget();
}

void ClansCenter::RemoveMember(
	const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) {
	Report(provider->ChangeMembership(ClansProvider::RemoveMember, player(), clanId, userId), onSuccess, onFailure)
		.Forget();
}

void ClansCenter::ApproveMembership(
	const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) {
	Report(provider->ChangeMembership(ClansProvider::ApproveMembership, player(), clanId, userId), onSuccess, onFailure)
		.Forget();
}

void ClansCenter::DenyMembership(
	const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) {
	Report(provider->ChangeMembership(ClansProvider::DenyMembership, player(), clanId, userId), onSuccess, onFailure)
		.Forget();
}

void ClansCenter::TransferOwnership(
	const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) {
	// The ids change order here: the present owner, the new owner, then the clan. All are strings,
	// so the compiler would not notice a mix-up.
	Report(provider->TransferOwnership(player(), userId, clanId), onSuccess, onFailure).Forget();
}

void ClansCenter::GetClanMembershipRequests(
	const std::string& clanId, Callback<std::vector<ClanMembershipRequest>> onSuccess, OnFailure onFailure) {
	Report(handler->GetClanMembershipRequests(clanId), onSuccess, onFailure).Forget();
}

// The player's id comes from the caller here; player() is not consulted.
void ClansCenter::GetPlayerMemberships(
	const std::string& playerId, Callback<std::vector<ClanMembership>> onSuccess, OnFailure onFailure) {
	Report(handler->RetrievePlayerMemberships(playerId), onSuccess, onFailure).Forget();
}

void ClansCenter::GetPlayerMembershipRequests(
	const std::string& playerId, Callback<std::vector<ClanMembershipRequest>> onSuccess, OnFailure onFailure) {
	Report(handler->GetPlayerMembershipRequests(playerId), onSuccess, onFailure).Forget();
}

void ClansCenter::GetClanRecommendation(
	const ClanRecommendationFilter& filter, Callback<std::vector<ClanSummary>> onSuccess, OnFailure onFailure) {
	Report(handler->GetClanRecommendation(filter), onSuccess, onFailure).Forget();
}

} // namespace velmora
