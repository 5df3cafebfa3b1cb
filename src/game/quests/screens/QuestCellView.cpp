/*
 * Draws the state of one quest in a cell. UpdateCell sets everything once, and UpdateProgress then
 * redraws label, region and bar from a new score. Both compare with the target and score type that
 * UpdateCell stored, so it has to run first. The collected look lies on top of this state and is
 * applied last.
 */
#include "game/quests/screens/QuestCellView.h"

#include "game/wallet/AmountText.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

std::string MinutesAndSeconds(std::int64_t seconds) { return Format("{0:D2}:{1:D2}", seconds / 60 % 60, seconds % 60); }

} // namespace

void QuestCellView::UpdateCell(std::string_view questKey, std::shared_ptr<IAsyncSpriteProvider> questIcon,
	std::int64_t rewardAmount, std::int64_t score, std::int64_t targetScore, ScoreType type, bool isCollected,
	bool hasNavigation) {
	goButton->object().SetActive(hasNavigation);
	Localizer::ApplyLocalization(title, questKey);
	rewardIconAsync->SetProvider(std::move(questIcon));
	rewardAmountText->SetText(ToGroupedString(rewardAmount));
	progress->SetLimits(0, static_cast<float>(targetScore));
	target = targetScore;
	scoreType = type;
	// UpdateProgress hides the marks only for an unfinished quest. A cell that is filled again
	// with a finished but uncollected quest would otherwise keep its old marks.
	ShowCollectedMarks(false);
	UpdateProgress(score);
	// Must follow UpdateProgress, which would show the collect region again for a finished quest.
	if (isCollected) SetCollectedState();
}

void QuestCellView::UpdateProgress(std::int64_t score) {
	progress->SetValue(static_cast<float>(score));
	SetScore(score, target);
	const bool isCompleted = score >= target;
	if (!isCompleted) ShowCollectedMarks(false);
	ShowRegion(isCompleted ? Region::Collectable : Region::InProgress);
	PaintBar(isCompleted);
}

// Counts on from the bar's current value instead of taking a score. A numeric quest at 3 of 5
// moves to "4/5".
void QuestCellView::IncreaseProgress() {
	progress->SetValue(progress->value() + 1);
	SetScore(static_cast<std::int64_t>(progress->value()), target);
	if (progress->value() < progress->maximum()) return;
	collectButton->SetInteractable(true);
	PaintBar(true);
}

void QuestCellView::SetScore(std::int64_t current, std::int64_t max) {
	// Keeps the text within its limits: a score of 7 with a maximum of 5 reads "5/5", and a
	// negative score reads as 0.
	current = std::max<std::int64_t>(std::min(current, max), 0);
	switch (scoreType) {
	case ScoreType::Numeric: return progressLabel->SetText(Format("{0}/{1}", current, max));
	case ScoreType::Time: return progressLabel->SetText(MinutesAndSeconds(current) + "/" + MinutesAndSeconds(max));
	case ScoreType::Undefined: throw ArgumentException("The score type is out of range");
	}
}

void QuestCellView::SetCollectedState() {
	ShowCollectedMarks(true);
	ShowRegion(Region::None);
	PaintBar(true);
}

void QuestCellView::UnsetCollectedState() {
	ShowCollectedMarks(false);
	ShowRegion(Region::Collectable);
	PaintBar(false);
}

// At most one region is visible. None hides both, which is how a collected quest loses its
// buttons' regions.
void QuestCellView::ShowRegion(Region region) {
	inProgressRegion->SetActive(region == Region::InProgress);
	collectableRegion->SetActive(region == Region::Collectable);
}

void QuestCellView::ShowCollectedMarks(bool shown) {
	collectedFG->SetActive(shown);
	checkmark->SetActive(shown);
}

void QuestCellView::PaintBar(bool isCompleted) {
	progressFill->SetTint(isCompleted ? completedColorDark : inProgressColorDark);
	progressFillBG->SetTint(isCompleted ? completedColorLight : inProgressColorLight);
}

void QuestCellView::List(Members& m) {
	m("title", title).Required()("rewardAmountText", rewardAmountText).Required();
	m("progressLabel", progressLabel).Required()("rewardIconAsync", rewardIconAsync).Required();
	m("checkmark", checkmark).Required()("collectedFG", collectedFG).Required()("progress", progress).Required();
	m("progressFill", progressFill).Required()("progressFillBG", progressFillBG).Required();
	m("collectButton", collectButton).Required()("goButton", goButton).Required();
	m("inProgressRegion", inProgressRegion).Required()("collectableRegion", collectableRegion).Required();
	m("inProgressColorLight", inProgressColorLight)("completedColorLight", completedColorLight);
	m("inProgressColorDark", inProgressColorDark)("completedColorDark", completedColorDark);
	m("shinyMotionController", shinyMotionController).Required();
}

} // namespace critters
