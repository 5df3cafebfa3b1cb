/*
 * Shows one notification as an animated banner over a darkened background. The caller fills in the
 * texts, icons and reward cells first and then calls PlayCelebration, which resets the view and
 * builds a single sequence: slide in, pop the rewards, hold, slide out. celebrationSequence holds
 * the running animation, and killing it is how a dismissal or a restart takes over. A sequence
 * that runs to its end hides the object and calls onComplete; a killed one does not.
 */
#include "game/shell/celebration/NotificationCelebrationView.h"

#include "game/events/INotificationData.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {
constexpr float HiddenMargin = 50; // beyond the banner's own height
}

void NotificationCelebrationView::List(Members& m) {
	m("bannerContainer", bannerContainer)("bannerButton", bannerButton)("backgroundOverlay", backgroundOverlay);
	m("notificationIcon", notificationIcon)("badgeTierIcon", badgeTierIcon)("defaultQuestIcon", defaultQuestIcon);
	m("notificationTitle", notificationTitle)("notificationDescription", notificationDescription);
	m("rewardsContainer", rewardsContainer)("rewardCellPrefab", rewardCellPrefab)("newPip", newPip);
	m("celebrationParticlesHolder", celebrationParticlesHolder)("celebrationParticles", celebrationParticles);
	m("canvasGroup", canvasGroup)("backgroundOverlayColor", backgroundOverlayColor);
	m("slideInDuration", slideInDuration)("bannerHoldDuration", bannerHoldDuration);
	m("slideOutDuration", slideOutDuration)("backgroundFadeDuration", backgroundFadeDuration);
	m("rewardPopDelay", rewardPopDelay)("rewardPopDuration", rewardPopDuration);
	m("slideInEase", slideInEase)("slideOutEase", slideOutEase)("rewardPopEase", rewardPopEase);
}

void NotificationCelebrationView::OnCreated() {
	// Read before the dismissal below moves the banner, since the position in the template is the
	// one it slides to.
	visiblePosition = bannerContainer->anchoredPosition();
	// With a height of 200 the banner waits 250 above its visible place.
	hiddenPosition = visiblePosition + Vector2{0, bannerContainer->height() + HiddenMargin};
	bannerButton->clicked().Bind(this, &NotificationCelebrationView::OnBannerPressed);
	DismissCelebrationImmediately();
}

void NotificationCelebrationView::OnBannerPressed() {
	if (!currentNotificationData) return;
	// Kills the sequence, so the onComplete given to PlayCelebration is not called. Listeners to
	// the signal must do their own tidying up.
	DismissCelebrationImmediately();
	// Passes a copy, so that a listener may set new notification data without changing the
	// argument it was given.
	onBannerClicked.Trigger(Notification(currentNotificationData));
}

// Resets what the previous notification may have left: the reward cells, the icon, the pip and the
// particles. It must therefore come before SetNotificationIcon and SetRewardCells. Null leaves the
// view as it is. The badge tier icon is not touched here and has to be set separately.
void NotificationCelebrationView::SetNotificationData(Notification data) {
	if (!data) return;
	currentNotificationData = data;
	const bool isCompletedQuest = data->type() == NotificationType::Quest;
	const bool isBadge = data->type() == NotificationType::Badge;
	SetRewardCells({});
	// Quests share one general title, while other types bring their own key.
	Localizer::ApplyLocalization(
		notificationTitle, isCompletedQuest ? std::string("quest_completed") : data->nameKey());
	const std::string description = data->descriptionKey();
	// Without a description the label is switched off, so the previous text does not stay visible.
	notificationDescription->object().SetActive(!description.empty());
	if (!description.empty()) Localizer::ApplyLocalization(notificationDescription, description);
	newPip->SetActive(isBadge);
	celebrationParticlesHolder->SetActive(isBadge);
	// Hidden first, so a badge shows no icon until its own is set. Other types get the default
	// icon at once, which a loaded one may replace later.
	notificationIcon->object().SetActive(false);
	if (!isBadge) SetNotificationIcon(defaultQuestIcon);
}

void NotificationCelebrationView::SetNotificationIcon(const Sprite& sprite) {
	if (!sprite) return;
	notificationIcon->SetSprite(sprite);
	notificationIcon->object().SetActive(true);
}

void NotificationCelebrationView::SetBadgeTierIcon(std::shared_ptr<IAsyncSpriteProvider> provider) {
	// Null hides the icon, so the emblem of an earlier badge does not remain.
	badgeTierIcon->object().SetActive(provider != nullptr);
	badgeTierIcon->SetProvider(std::move(provider));
}

void NotificationCelebrationView::SetRewardCells(const std::vector<AdvancedImageCellData>& cells) {
	rewardsContainer->Clear();
	rewardsContainer->SetActive(!cells.empty());
	for (const AdvancedImageCellData& data : cells) {
		Object& cell = rewardCellPrefab.Instantiate(rewardsContainer.get());
		cell.Find<AdvancedImageCell>()->Setup(data);
		// Cells start invisible and grow to full size in AppendRewardsPop.
		cell.transform().SetScale(0);
	}
}

void NotificationCelebrationView::ResetToInitialState() {
	// Killed first, since a running animation would go on changing the position and tint set
	// below.
	celebrationSequence.Kill();
	bannerContainer->SetAnchoredPosition(hiddenPosition);
	backgroundOverlay->SetTint(backgroundOverlayColor.WithAlpha(0));
	celebrationParticles->Stop();
	canvasGroup->SetInteractable(false);
	for (Object* cell : rewardsContainer->children()) cell->transform().SetScale(0);
}

void NotificationCelebrationView::PlayCelebration(Callback onComplete) {
	object().SetActive(true);
	// Needed even after a finished run, because the cells and the banner must start from their
	// hidden state. It also ends a celebration that is still running.
	ResetToInitialState();
	Sequence sequence;
	AppendSlideIn(sequence);
	AppendRewardsPop(sequence);
	sequence.AppendPause(bannerHoldDuration);
	FinishWithSlideOut(sequence, std::move(onComplete));
}

// The killed sequence takes its own onComplete with it, so only the callback given here is called,
// after the slide-out.
void NotificationCelebrationView::DismissCelebration(Callback onComplete) {
	celebrationSequence.Kill();
	FinishWithSlideOut(Sequence(), std::move(onComplete));
}

void NotificationCelebrationView::DismissCelebrationImmediately() {
	ResetToInitialState();
	object().SetActive(false);
}

void NotificationCelebrationView::AppendSlideIn(Sequence& sequence) {
	// SetNotificationData makes the holder active only for badges, so other types play no
	// particles.
	if (celebrationParticlesHolder->isActiveLocally()) celebrationParticles->Play();
	sequence.Append(ColorTo(*backgroundOverlay, backgroundOverlayColor, backgroundFadeDuration));
	// Joined to the fade of the overlay, so both start together.
	sequence.Join(MoveAnchoredTo(*bannerContainer, visiblePosition, slideInDuration).SetEasing(slideInEase));
	// Taps are accepted only from here on, when the slide-in is over. The group reference is
	// captured and checked, as it may be gone by then.
	sequence.AppendCallback([group = canvasGroup] {
		if (group) group->SetInteractable(true);
	});
}

void NotificationCelebrationView::AppendRewardsPop(Sequence& sequence) const {
	// The rewards follow once both the overlay has faded in and the banner has slid in.
	double start = std::max(backgroundFadeDuration, slideInDuration);
	// With the default durations the first cell starts at 0.3 seconds, the longer of 0.3 and 0.25,
	// and the next ones at 0.4 and 0.5. Each takes 0.3 seconds, so neighbouring pops overlap.
	for (Object* cell : rewardsContainer->children()) {
		sequence.Insert(start, ScaleTo(*cell, 1, rewardPopDuration).SetEasing(rewardPopEase));
		start += rewardPopDelay;
	}
}

void NotificationCelebrationView::FinishWithSlideOut(Sequence sequence, Callback onComplete) {
	// The callbacks test this reference, since the view may be destroyed before they run.
	const Ref<NotificationCelebrationView> self(this);
	sequence.AppendCallback([self] {
		if (!self) return;
		// Stops taps before the banner begins to move.
		self->canvasGroup->SetInteractable(false);
		self->celebrationParticles->Stop();
	});
	sequence.Append(MoveAnchoredTo(*bannerContainer, hiddenPosition, slideOutDuration).SetEasing(slideOutEase));
	sequence.Join(FadeTo(*backgroundOverlay, 0, backgroundFadeDuration));
	celebrationSequence = sequence.WhenCompleted([self, onComplete = std::move(onComplete)] {
		if (!self) return;
		// Hides the banner before the callback, so that a celebration started from onComplete is
		// not hidden again at once.
		self->DismissCelebrationImmediately();
		onComplete();
	});
}

} // namespace critters
