/*
 * Fills the banner's labels and plays one fade in, pause and fade out on their common group. The
 * running sequence is kept so that a new call or the destruction of the component can kill it.
 */
#include "game/battle/screens/transitions/AreaNameTransitionView.h"

#include "game/shell/menu/StageName.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr double FadeTime = 0.3;
constexpr double HoldTime = 1.5;
// The first difficulty has no name.
constexpr std::array DifficultyKeys{"hard_difficulty_name", "brutal_difficulty_name", "nightmare_difficulty_name"};

} // namespace

void AreaNameTransitionView::List(Members& m) {
	m("canvasGroup", canvasGroup)("areaNameLabel", areaNameLabel)("difficultyLabel", difficultyLabel);
}

void AreaNameTransitionView::OnCreated() { canvasGroup->SetAlpha(0); }

void AreaNameTransitionView::ShowArea(
	const std::string& areaNameKey, std::int32_t levelIndex, std::int32_t difficulty) {
	// A level index of 0 already counts as a level; below 0 the localized name stands alone.
	areaNameLabel->SetText(
		levelIndex < 0 ? Localizer::Localize(areaNameKey).text() : StageName(areaNameKey, levelIndex));
	ShowDifficulty(difficulty);
	// Without this kill, two sequences would drive the same alpha.
	sequence.Kill();
	// Takes 0.3 + 1.5 + 0.3 = 2.1 seconds.
	sequence = Sequence()
				   .Append(FadeTo(*canvasGroup, 1, FadeTime))
				   .AppendPause(HoldTime)
				   .Append(FadeTo(*canvasGroup, 0, FadeTime));
}

void AreaNameTransitionView::ShowDifficulty(std::int32_t difficulty) {
	difficultyLabel->object().SetActive(difficulty > 0);
	// Difficulty 1 takes key 0, and 3 takes key 2. A 4 leaves the label active but empty, which
	// keeps the index within the array.
	if (difficulty < 1 || difficulty > std::ssize(DifficultyKeys)) return difficultyLabel->SetText("");
	Localizer::ApplyLocalization(difficultyLabel, DifficultyKeys[static_cast<std::size_t>(difficulty - 1)]);
}

} // namespace critters
