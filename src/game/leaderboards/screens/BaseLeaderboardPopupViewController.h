#pragma once

#include "game/critters/CharacterRepository.h"
#include "game/leaderboards/BaseLeaderboardService.h"
#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/leaderboards/screens/BaseLeaderboardGridHandler.h"
#include "game/leaderboards/screens/BaseLeaderboardPopupView.h"
#include "game/requests/NetworkRequestHelper.h"
#include "game/rules/AppDateTime.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace critters {

// A leaderboard with tabs for the player's server and for all players. It fetches the selected board while a loading
// indicator is shown, and again when the player's score has been posted. When requests overlap, the last one wins.
// Without a network, it shows the cached board, or a message if there is none.
template<class TView>
class BaseLeaderboardPopupViewController : public AnimatedPopupViewController<TView> {
public:
	using AnimatedPopupViewController<TView>::view;

protected:
	BaseLeaderboardPopupViewController(ViewControllerContext& context, BaseLeaderboardService& leaderboardService)
		: AnimatedPopupViewController<TView>(context), leaderboardService(leaderboardService) {}

	virtual std::shared_ptr<BaseLeaderboardGridHandler> CreateGridHandler(
		BaseLeaderboardGridHandler::Sources sources) = 0;

	// Starts to load the first board while the popup opens.
	Task<> PreLoad(CancellationToken) override {
		if (NetworkRequestHelper::CanRequest()) leaderboardService.Fetch(LeaderboardType::Server).Forget();
		co_return;
	}

	Task<> OnLoadComplete(CancellationToken) override {
		using Self = BaseLeaderboardPopupViewController;
		const auto player = platId.player();
		gridHandler = this->Own(CreateGridHandler({view, player ? player->accountId() : "", this->iconCacheProvider(),
			characterRepository, leaderboardsCache, boardId()}));
		this->disposables.Add({view->closeButton->clicked().Bind(this, [this] { this->Close(); }),
			view->onTabSelected().Bind(this, &Self::SelectTab),
			leaderboardsCache.leaderboardDirtyEvent().Bind(this, &Self::OnDirtyLeaderboard)});
		SelectTab(LeaderboardType::Server);
		co_return;
	}

private:
	PopupCurrencies::Set currenciesToPresent() const override { return PopupCurrencies::NoCurrencies; }
	const LeaderboardId& boardId() const { return leaderboardService.leaderboardIdStructure(); }

	void SelectTab(LeaderboardType type) {
		if (std::exchange(presentedType, type) != type) Restart();
	}

	void OnDirtyLeaderboard(const Leaderboard& board) {
		if (board.leaderboardType == presentedType && board.id == boardId()) Restart();
	}

	void Restart() { Present(presentedType, presentation.Replace({this->disposeToken()})).Forget(); }

	Task<> Present(LeaderboardType type, CancellationToken cancellation) {
		view->SetTabs(type);
		const bool isOnline = NetworkRequestHelper::CanRequest();
		if (isOnline) co_await Fetch(type, cancellation);

		gridHandler->ChangeLeaderboardType(type);
		const bool isEmpty = leaderboardsCache.GetLeaderboard(boardId(), type).entries.empty();
		view->SetNotice(!isEmpty ? "" : isOnline ? "leaderboard_empty_label" : "leaderboard_offline_label");
		co_await view->SetLoading(false, cancellation);
	}

	Task<> Fetch(LeaderboardType type, CancellationToken cancellation) {
		co_await view->SetLoading(true, cancellation);
		// Waits for the cache instead of the task, since the board may be loading already.
		leaderboardService.Fetch(type).Forget();
		co_await WaitUntil([&] { return !leaderboardsCache.IsLoading(boardId(), type); }, cancellation);
	}

	BaseLeaderboardService& leaderboardService;
	const IPlatformIdentification& platId = this->Inject();
	const ILeaderboardsReader& leaderboardsCache = this->Inject();
	const CharacterRepository& characterRepository = this->Inject();
	std::shared_ptr<BaseLeaderboardGridHandler> gridHandler;
	LeaderboardType presentedType{};
	CancellationSource presentation;
};

} // namespace critters
