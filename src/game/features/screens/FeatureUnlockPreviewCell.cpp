/*
 * Shows one feature in the list and reports presses on its buttons. Setup stores the feature type,
 * fills the parts that the template has, and picks one state, from which ShowState derives the
 * marks and buttons. It may be called again on the same cell to refresh it. Presses are only
 * passed on as events with the feature type; the cell itself collects nothing.
 */
#include "game/features/screens/FeatureUnlockPreviewCell.h"

#include "game/wallet/AmountText.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

void ShowButton(Button* button, bool shown) {
	if (!button) return;
	button->object().SetActive(shown);
	// Makes a button usable again whenever it is shown, even if it was disabled after an earlier
	// press.
	if (shown) button->SetInteractable(true);
}

} // namespace

void FeatureUnlockPreviewCell::OnCreated() {
	if (collectButton) collectButton->clicked().Bind(this, &FeatureUnlockPreviewCell::Collect);
	if (goButton) goButton->clicked().Bind(this, &FeatureUnlockPreviewCell::Go);
}

void FeatureUnlockPreviewCell::Setup(const FeatureUnlockViewData& data) {
	featureType = data.featureType;
	// Without a provider the icon is left as it is, so a refresh does not clear it.
	if (featureIcon && data.iconProvider) featureIcon->SetProvider(data.iconProvider);
	if (featureNameText) Localizer::ApplyLocalization(featureNameText, data.nameKey);
	if (featureDescriptionText) featureDescriptionText->SetText(data.unlockRequirementText);
	ShowReward(data);
	// The order matters: a collected reward wins over a collectable one, and both win over the
	// plain unlocked state.
	if (data.isRewardCollected) return ShowState(State::Collected);
	if (data.canCollectReward) return ShowState(State::Collectable);
	ShowState(data.isUnlocked ? State::Unlocked : State::Locked);
}

void FeatureUnlockPreviewCell::ShowReward(const FeatureUnlockViewData& data) {
	if (!rewardContainer) return;
	// Both an icon and a positive amount are needed. Otherwise the whole container is hidden, so
	// no reward from an earlier Setup stays visible.
	const bool hasReward = data.rewardIconProvider && data.rewardAmount > 0;
	rewardContainer->SetActive(hasReward);
	if (!hasReward) return;
	if (rewardIcon) rewardIcon->SetProvider(data.rewardIconProvider);
	if (rewardAmountText) rewardAmountText->SetText("x" + ToGroupedString(data.rewardAmount));
}

void FeatureUnlockPreviewCell::ShowState(State state) {
	if (completedFG) completedFG->SetActive(state == State::Collected);
	if (checkmark) checkmark->SetActive(state == State::Collected);
	ShowButton(collectButton.get(), state == State::Collectable);
	// The go button belongs to locked features only. An unlocked feature with nothing to collect
	// shows neither button.
	ShowButton(goButton.get(), state == State::Locked);
}

void FeatureUnlockPreviewCell::PlayCollectAnimation() {
	if (shinyMotionController) shinyMotionController->ShineOnce();
}

void FeatureUnlockPreviewCell::Collect() {
	// A cell that has not been set up still has the type Undefined, and its presses are dropped.
	if (featureType == FeatureType::Undefined) return;
	// The position is read at the moment of the press, because the cell moves as the list scrolls.
	collectPressed.Set({collectButton->object().transform().worldPosition(), featureType});
}

void FeatureUnlockPreviewCell::Go() {
	if (featureType != FeatureType::Undefined) goPressed.Set(featureType);
}

void FeatureUnlockPreviewCell::List(Members& m) {
	m("featureIcon", featureIcon)("featureNameText", featureNameText)("featureDescriptionText", featureDescriptionText);
	m("rewardContainer", rewardContainer)("rewardIcon", rewardIcon)("rewardAmountText", rewardAmountText);
	m("completedFG", completedFG)("checkmark", checkmark)("collectButton", collectButton)("goButton", goButton);
	m("shinyMotionController", shinyMotionController);
}

} // namespace critters
