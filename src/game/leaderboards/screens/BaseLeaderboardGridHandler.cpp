#include "game/leaderboards/screens/BaseLeaderboardGridHandler.h"

#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/leaderboards/screens/BaseLeaderboardPopupView.h"
#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/PlayerProfileExtensions.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

#include <algorithm>

namespace critters {

namespace {

constexpr float RowHeight = 152;
constexpr float Spacing = 18;
constexpr Vector2 MinPadding{30, 20};
constexpr int DelayInFrames = 4;

float HeightOf(const Object& object) { return object.transform().worldPosition().y; }

} // namespace

BaseLeaderboardGridHandler::BaseLeaderboardGridHandler(Sources sources)
	: PooledGridHandler(sources.view->cardViewTemplate, Motion::Fade), sources(sources) {}

void BaseLeaderboardGridHandler::ChangeLeaderboardType(LeaderboardType newType) {
	leaderboardType = newType;
	leaderboard = sources.leaderboardsReader.GetLeaderboard(sources.leaderboardId, newType);
	if (!sources.view->virtualGrid->initialized()) Initialize();
	sources.view->virtualGrid->ResetViewport();
	ShowEntries();
}

void BaseLeaderboardGridHandler::Initialize() {
	sources.view->virtualGrid->InitializeAsList(
		WeakFrom(this), entryCount(), RowHeight, Spacing, MinPadding, DelayInFrames, Motion::Bounce);
	disposables.Add(sources.leaderboardsReader.leaderboardUpdatedEvent().Bind(
		this, &BaseLeaderboardGridHandler::OnLeaderboardChanged));
	disposables.Add(sources.view->onLateUpdate().Bind(this, &BaseLeaderboardGridHandler::FollowSelfViewInstance));
}

void BaseLeaderboardGridHandler::OnLeaderboardChanged(const Leaderboard& board) {
	if (board.id != sources.leaderboardId || board.leaderboardType != leaderboardType) return;
	leaderboard = board;
	ShowEntries();
}

void BaseLeaderboardGridHandler::ShowEntries() {
	sources.view->virtualGrid->UpdateCellCount(entryCount());
	sources.view->virtualGrid->RefreshVisibleCells(UpdateType::Immediate);
	if (leaderboard.entries.empty()) return sources.view->selfCard->Hide();
	SetCellData(leaderboard.entries.at(static_cast<std::size_t>(myRow())), *sources.view->selfCard);
}

void BaseLeaderboardGridHandler::SetupCell(int index, BaseLeaderboardCardView& card) {
	if (index >= entryCount() || index == myRow()) return card.Hide();
	SetCellData(leaderboard.entries[static_cast<std::size_t>(index)], card);
}

void BaseLeaderboardGridHandler::SetCellData(const LeaderboardEntry& entry, BaseLeaderboardCardView& card) {
	const EnrichedPlayerProfile& profile = *entry.playerProfile;
	card.Set(profile.name(), entry.rank,
		PlayerProfileExtensions::GetAvatar(&profile, sources.characterRepository, &sources.icons),
		profile.accountId() == sources.myAccountId);
	SetCellDataSpecific(card, entry);
}

// Looks up the row in every frame, since its card may be reused for another player at any time.
void BaseLeaderboardGridHandler::FollowSelfViewInstance() {
	const BaseLeaderboardPopupView& view = *sources.view;
	const float bottom = HeightOf(*view.bottomAnchor);
	const float top = std::max(bottom, HeightOf(*view.topAnchor));
	Transform& pinned = view.selfCard->object().transform();
	Vector3 position = pinned.worldPosition();

	if (const BaseLeaderboardCardView* row = ViewIn(view.virtualGrid->GetCellContainer(myRow())))
		position.y = std::clamp(HeightOf(row->object()), bottom, top);
	else if (const auto range = view.virtualGrid->GetVisibleRange(); !range.Contains(myRow()))
		position.y = myRow() < range.start ? top : bottom;
	pinned.SetWorldPosition(position);
	view.topAnchor->SetActive(position.y == top);
	view.bottomAnchor->SetActive(position.y == bottom);
}

} // namespace critters
