/*
 * Switches the dex between its four pages and keeps header, buttons and tabs in step with the
 * page. EnterState makes the actual change, either at once or from the middle of a cross-fade,
 * when the content is invisible. It then triggers an event if a grid was entered, which tells
 * listeners to fill or refresh that grid. The cross-fade and the tab motion are each held in one
 * member, so a new one replaces the one that is running.
 */
#include "game/dex/screens/DexPopupView.h"

#include "game/dex/screens/badges/DexAchievementView.h"
#include "game/dex/screens/page/DexCritterPageView.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/tabs/TabButton.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// In seconds.
constexpr double StateFadeTime = 0.15;
// Each fade time is spent twice, once out and once in, with the hidden time between. A click takes
// 0.1 + 0.05 + 0.1 = 0.25 seconds, and a change of state 0.15 + 0.05 + 0.15 = 0.35 seconds.
constexpr double ClickFadeTime = 0.1;
constexpr double HiddenTime = 0.05;
constexpr double TabMoveTime = 0.3;

} // namespace

void DexPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("closeButton", closeButton)("backButton", backButton)("filterButton", filterButton);
	m("dexScoreInfoButton", dexScoreInfoButton)("leaderboardButton", leaderboardButton);
	m("leaderboardButtonContainer", leaderboardButtonContainer)("achievementsPip", achievementsPip);
	m("critterGrid", critterGrid)("badgeGrid", badgeGrid)("squareViewTemplate", squareViewTemplate);
	m("badgeCardViewTemplate", badgeCardViewTemplate)("critterPage", critterPage)("achievementView", achievementView);
	m("dexTitleText", dexTitleText)("dexScore", dexScore)("totalCrittersText", totalCrittersText);
	m("filterName", filterName)("critterDexButton", critterDexButton)("achievementsDexButton", achievementsDexButton);
	m("tabOpening", tabOpening)("selectedButtonYPosition", selectedButtonYPosition);
	m("unselectedButtonYPosition", unselectedButtonYPosition)("contentCanvasGroup", contentCanvasGroup);
}

void DexPopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	// A tab reacts only while a page of the other tab is shown. On the page of a species, for
	// example, the critter tab does nothing, and the back button leads to the grid.
	critterDexButton->clicked().Bind(this, [this] {
		if (!IsFromCritterDexTab(currentState_)) SetState(DexPopupState::GridView, true);
	});
	achievementsDexButton->clicked().Bind(this, [this] {
		if (!IsFromAchievementTab(currentState_)) SetState(DexPopupState::AchievementsGridView, true);
	});
	// Brings the pages, buttons and tabs into a consistent state without a fade.
	EnterState(DexPopupState::GridView);
}

void DexPopupView::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	crossFade.Kill();
	tabMotion.Kill();
}

void DexPopupView::SetState(DexPopupState state, bool animate) {
	if (!animate) return EnterState(state);
	// The state changes only when the content has faded out, so currentState() still gives the old
	// page during the first half.
	AnimateContentSwitch([this, state] { EnterState(state); }, StateFadeTime);
}

void DexPopupView::AnimateButtonClick(std::function<void()> onContentHidden) {
	AnimateContentSwitch(std::move(onContentHidden), ClickFadeTime);
}

void DexPopupView::AnimateContentSwitch(std::function<void()> onContentHidden, double halfDuration) {
	// Two sequences must not drive the same opacity. Killing the running one also drops its
	// callback if that has not been reached yet.
	crossFade.Kill();
	crossFade = Sequence()
					.Append(FadeTo(*contentCanvasGroup, 0, halfDuration).SetEasing(Easing::OutQuad))
					.AppendCallback(WhileAlive(this, std::move(onContentHidden)))
					.AppendPause(HiddenTime)
					.Append(FadeTo(*contentCanvasGroup, 1, halfDuration).SetEasing(Easing::InQuad));
}

void DexPopupView::EnterState(DexPopupState state) {
	using enum DexPopupState;
	// This has to run before currentState_ is overwritten, because it asks which page is being
	// left.
	if (currentState_ == CritterView) critterPage->HideSkillTooltip();
	currentState_ = state;
	critterGrid->object().SetActive(state == GridView);
	critterPage->object().SetActive(state == CritterView);
	badgeGrid->object().SetActive(state == AchievementsGridView);
	achievementView->object().SetActive(state == AchievementView);
	filterButton->SetActive(state == GridView);
	backButton->SetActive(state == CritterView || state == AchievementView);

	const bool showsCritters = IsFromCritterDexTab(state);
	leaderboardButton->SetActive(showsCritters);
	Localizer::ApplyLocalization(dexTitleText, showsCritters ? "compendium_label" : "achievements_label");
	showsCritters ? SelectButton(*critterDexButton, *achievementsDexButton)
				  : SelectButton(*achievementsDexButton, *critterDexButton);

	// The events come last, so that a listener already finds the new state and the active page.
	// They also fire when the same grid is entered again.
	if (state == GridView) gridViewEntered.Trigger();
	if (state == AchievementsGridView) achievementsGridViewEntered.Trigger();
}

void DexPopupView::SelectButton(TabButton& selected, TabButton& other) {
	const auto move = [](TabButton& tab, float height) -> Tween {
		return MoveAnchoredTo(*tab.rectangle(), Axis::Y, height, TabMoveTime).SetEasing(Easing::OutBack);
	};
	selected.SetSelected(true);
	other.SetSelected(false);
	// Only the horizontal position follows the selected tab. The opening keeps its own height.
	tabOpening->SetAnchoredPosition({selected.rectangle()->anchoredPosition().x, tabOpening->anchoredPosition().y});
	tabMotion.Kill();
	// Join runs the second move together with the first, so one tab rises to its place while the
	// other returns.
	tabMotion = Sequence().Append(move(selected, selectedButtonYPosition)).Join(move(other, unselectedButtonYPosition));
}

void DexPopupView::SetFilter(OrderingMode order) { Localizer::ApplyLocalization(filterName, ToFilterNameKey(order)); }

void DexPopupView::UpdateDicoveredCrittersCount(int known, int total) {
	// Both numbers are padded with zeros to three digits, so 7 of 240 reads 007/240.
	totalCrittersText->SetText(Format("{0:000}/{1:000}", known, total));
}

void DexPopupView::SetDexScore(std::int64_t score) { dexScore->SetText(ToGroupedString(score)); }

void DexPopupView::DisableAchievements() { achievementsDexButton->SetActive(false); }

} // namespace critters
