#pragma once

#include "game/leaderboards/Leaderboard.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

class BaseLeaderboardCardView;
class TabButton;
class VirtualVerticalGridScrollV2;

// The view of both leaderboard popups: two tabs, and below them either a loading indicator or the list, with the
// player's own card pinned on top.
class BaseLeaderboardPopupView : public BaseAnimatedPopupView {
public:
	TemplateRef cardViewTemplate;
	Ref<VirtualVerticalGridScrollV2> virtualGrid;
	Ref<UiButton> closeButton;
	// The pinned card and the limits of its position. A limit is active while the card rests there: it then hides the
	// rows that would show between the card and the edge.
	Ref<BaseLeaderboardCardView> selfCard;
	Ref<Object> topAnchor;
	Ref<Object> bottomAnchor;

	IEventBinder<LeaderboardType>& onTabSelected() { return tabSelected; }
	// Raised in every frame after the list has scrolled.
	IEventBinder<>& onLateUpdate() { return lateUpdate; }

	void SetTabs(LeaderboardType type);
	// Cross-fades between the list and the loading indicator. A later call cancels this one.
	Task<> SetLoading(bool loading, CancellationToken cancellation);
	// Explains why the list is empty. An empty key hides the text.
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

} // namespace critters
