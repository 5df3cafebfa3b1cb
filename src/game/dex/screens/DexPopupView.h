#pragma once

#include "game/critters/OrderingMode.h"
#include "game/dex/screens/DexPopupState.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

class DexAchievementView;
class DexCritterPageView;
class TabButton;
class VirtualVerticalGridScrollV2;

// The frame of the dex: a header, two tabs, and four pages of which one is visible. It cross-fades between them.
class DexPopupView final : public BaseAnimatedPopupView {
public:
	Ref<UiButton> closeButton;
	Ref<UiButton> backButton;
	Ref<UiButton> filterButton;
	Ref<UiButton> dexScoreInfoButton;
	Ref<UiButton> leaderboardButton;
	Ref<Object> leaderboardButtonContainer;
	Ref<Object> achievementsPip;
	Ref<VirtualVerticalGridScrollV2> critterGrid;
	Ref<VirtualVerticalGridScrollV2> badgeGrid;
	TemplateRef squareViewTemplate;
	TemplateRef badgeCardViewTemplate;
	Ref<DexCritterPageView> critterPage;
	Ref<DexAchievementView> achievementView;

	DexPopupState currentState() const { return currentState_; }
	void SetState(DexPopupState state, bool animate);
	// Cross-fades the content and calls the function while it is invisible. Starting another cross-fade cancels this
	// one, and the function may then never be called.
	void AnimateButtonClick(std::function<void()> onContentHidden);
	IEventBinder<>& onGridViewEntered() { return gridViewEntered; }
	IEventBinder<>& onAchievementsGridViewEntered() { return achievementsGridViewEntered; }

	void SetFilter(OrderingMode order);
	void UpdateDicoveredCrittersCount(int known, int total);
	void SetDexScore(std::int64_t score);
	void DisableAchievements();

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	void AnimateContentSwitch(std::function<void()> onContentHidden, double halfDuration);
	void EnterState(DexPopupState state);
	void SelectButton(TabButton& selected, TabButton& other);

	Ref<Label> dexTitleText;
	Ref<Label> dexScore;
	Ref<Label> totalCrittersText;
	Ref<Label> filterName;
	Ref<TabButton> critterDexButton;
	Ref<TabButton> achievementsDexButton;
	Ref<Rectangle> tabOpening; // covers the panel's outline below the selected tab
	float selectedButtonYPosition = 0;
	float unselectedButtonYPosition = 0;
	Ref<Group> contentCanvasGroup;

	DexPopupState currentState_ = DexPopupState::GridView;
	Tween crossFade;
	Tween tabMotion;
	BindableEvent<> gridViewEntered;
	BindableEvent<> achievementsGridViewEntered;
};

} // namespace critters
