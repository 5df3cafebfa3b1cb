#pragma once

#include "engine/scene/TemplateRef.h"
#include "game/leaderboards/Leaderboard.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

class BaseLeaderboardCardView;
class TabButton;
class VirtualVerticalGridScrollV2;

// What both leaderboard popups show: two tabs, and below them either the loading indicator or the list with the
// player's own card pinned over it.
class BaseLeaderboardPopupView : public BaseAnimatedPopupView {
public:
	TemplateRef cardViewTemplate;
	Ref<VirtualVerticalGridScrollV2> virtualGrid;
	Ref<UiButton> closeButton;
	// The pinned card and the limits of its way.
	Ref<BaseLeaderboardCardView> selfCard;
	Ref<Object> topAnchor;
	Ref<Object> bottomAnchor;

	IEventBinder<LeaderboardType>& onTabSelected() { return tabSelected; }
	// Each frame, when the list has moved.
	IEventBinder<>& onLateUpdate() { return lateUpdate; }

	void SetTabs(LeaderboardType type);
	// Fades one group out and the other in. A later call ends this one as cancelled.
	Task<> SetLoading(bool loading, CancellationToken cancellation);
	// Says why the list is empty. An empty key says nothing.
	void SetNotice(const std::string& key);

	void List(Members& m) override;
	void OnCreated() override;
	void OnLateUpdate() override { lateUpdate.Trigger(); }

private:
	Ref<Group> contentGroup;
	Ref<Group> loadingGroup;
	Ref<Object> spinner;
	Ref<Object> notice;
	Ref<Label> noticeText;
	Ref<TabButton> serverTabButton;
	Ref<TabButton> globalTabButton;
	Tween presentationSequence;
	BindableEvent<LeaderboardType> tabSelected{true};
	BindableEvent<> lateUpdate;
};

class StageLeaderboardPopupView final : public BaseLeaderboardPopupView {};

class DexLeaderboardPopupView final : public BaseLeaderboardPopupView {
public:
	Ref<UiButton> infoButton;

	void List(Members& m) override {
		BaseLeaderboardPopupView::List(m);
		m("infoButton", infoButton);
	}
};
