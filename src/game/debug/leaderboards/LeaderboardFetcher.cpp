/*
 * Turns a date typed into three text fields into a server id, and on a click reads the top page of
 * that server's board or of the global one. The ids found there are used to request public
 * profiles, and both results are joined into the entries. Listeners are notified last, so they
 * read a finished list.
 */
#include "game/debug/leaderboards/LeaderboardFetcher.h"

#include "game/account/ServerCohortHelpers.h"
#include "game/app/ProdPlatInitializer.h"
#include "game/profiles/service/ProfileRequests.h"
#include "game/requests/PlatformRequestException.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/TextInput.h"
#include "velmora/engine/ui/Toggle.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/leaderboards/ILeaderboardsService.h"

namespace critters {

void LeaderboardFetcher::List(Members& m) {
	m("dayInput", dayInput)("monthInput", monthInput)("yearInput", yearInput);
	m("globalToggle", globalToggle)("loadButton", loadButton)("plat", plat);
}

void LeaderboardFetcher::OnStarted() {
	// The click handler does not await the task, so it is started and left to run on its own.
	loadButton->clicked().Bind(this, [this] { OnLoadButtonClicked().Forget(); });
}

std::string LeaderboardFetcher::PickServerId(DateTime cohortDate) {
	return ServerCohortHelpers::ServerIdOf(cohortDate);
}

std::string LeaderboardFetcher::BoardId(const std::string& variant) const {
	return plat->platformSDK()->identification->tenantId() + ":progression:" + variant;
}

Task<> LeaderboardFetcher::OnLoadButtonClicked() {
	// The date is parsed even when the global board is chosen, so the three fields must hold
	// numbers in either case.
	serverId = PickServerId(
		{Parse<int>(yearInput->text()), Parse<int>(monthInput->text()), Parse<int>(dayInput->text())});
	const auto platform = plat->platformSDK();
	const auto board = co_await platform->leaderboards->Fetch(
		globalToggle->isOn() ? globalLeaderboardId() : serverLeaderboardId());
	const auto top = co_await board->FetchTopEntities(Leaderboards::MaxPageSize);
	// Rethrowing happens before entries is touched, which is what preserves the old list.
	if (!top.IsSuccessful()) std::rethrow_exception(top.exception());

	std::vector<std::string> accountIds;
	for (const auto& entity : top.value()) accountIds.push_back(entity.id);
	try {
		const auto profiles = co_await ProfileRequests::FetchPublic(*platform->playerProfileManager, accountIds, {});
		entries.clear();
		for (const auto& entity : top.value())
			entries.push_back({entity.id, entity.score, entity.rank, profiles.ValueOr(entity.id, nullptr)});
	} catch (const PlatformRequestException&) {
		// A failed profile request empties the list instead of keeping it, and listeners are still
		// notified.
		entries.clear();
	}
	updated.Trigger();
}

} // namespace critters
