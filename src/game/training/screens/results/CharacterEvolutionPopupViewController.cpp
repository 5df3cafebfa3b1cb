/*
 * Works out a critter's stats before and after a rank-up, hands them to the view and controls when
 * the popup may close. OnLoadComplete starts DoAnimation without waiting for it. DoAnimation
 * forbids closing until the view is done, and OnCloseDenied turns a refused attempt into a skip
 * unless newEvolution is set, in which case input is blocked as well.
 */
#include "game/training/screens/results/CharacterEvolutionPopupViewController.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/NewStatsHelper.h"
#include "game/data/Economy.h"
#include "game/rules/Rarity.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/ScopeExit.h"

namespace critters {

Task<> CharacterEvolutionPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->tapToContinueButton->clicked().Bind(this, &CharacterEvolutionPopupViewController::Close));
	const std::uint8_t rank = character->rank();
	// The subtraction is done in int, so rank 0 gives -1, which is raised to 0 instead of wrapping
	// to 255.
	const auto formerRank = static_cast<std::uint8_t>(std::max(rank - 1, 0));
	// Critters evolve at their highest level.
	const std::uint8_t formerLevel = resolver.Reference<Economy>().MaxLevelPerRank(formerRank);
	view->Setup(character, ValuesAt(formerRank, formerLevel), ValuesAt(rank, character->level()));
	// The clip belongs to the first rank above the starting rank. With a starting rank of 1, it
	// plays at rank 2, while rank 3 shows only the rows.
	DoAnimation(rank == StartingRank(character->rarity()) + 1, disposeToken()).Forget();
	co_return;
}

// With its skills and equipment, so that the values are those of all other screens.
CharacterEvolutionPopupView::RankValues CharacterEvolutionPopupViewController::ValuesAt(
	std::uint8_t rank, std::uint8_t level) const {
	// The critter already has its new rank, so the former values are recalculated too. Both calls
	// use its current skills and equipment, so that only rank and level make the difference.
	CharacterStats stats;
	resolver.Reference<NewStatsHelper>().GenerateStats(
		character->information(), rank, level, character->skills(), character->equipment(), stats);
	return {.maxLevel = resolver.Reference<Economy>().MaxLevelPerRank(rank),
		.power = static_cast<std::int32_t>(NewPowerCalculator().WithStats(stats).GetPower()),
		.hp = stats.At(CharacterStat::HP).value(),
		.attack = stats.At(CharacterStat::Attack).value(),
		.defense = stats.At(CharacterStat::Defense).value()};
}

Task<> CharacterEvolutionPopupViewController::DoAnimation(bool playEvolution, CancellationToken cancellation) {
	SetCanClose(false);
	if (newEvolution) inputBlock.emplace("evolution_motion");
	// Runs however the coroutine ends. The event comes last, so that its listeners find input free
	// and the popup closable.
	const ScopeExit finish([this] {
		inputBlock.reset();
		SetCanClose(true);
		motionFinished.Trigger();
	});
	const auto baby = playEvolution ? iconCacheProvider().GetIcon(character->information().babySprite) : nullptr;
	co_await view->PlayAnimation(baby, cancellation);
}

void CharacterEvolutionPopupViewController::OnCloseDenied() {
	// Skipping the clip returns false and keeps the popup open. Skipping the rows returns true, so
	// the next attempt can close it. The view is null until it has loaded.
	if (!newEvolution && view) SetCanClose(view->SkipAnimation());
}

Task<> CharacterEvolutionPopupViewController::OnClose(CancellationToken cancellation) {
	// Input must not stay blocked while the popup closes, even if DoAnimation has not ended yet.
	inputBlock.reset();
	return AnimatedPopupViewController::OnClose(std::move(cancellation));
}

Ref<IClickable> CharacterEvolutionPopupViewController::GetTapToContinue() const {
	return view ? view->tapToContinueButton.get() : nullptr;
}

} // namespace critters
