#include "game/skills/screens/tab/SkillPurchaseMotion.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/CharacterService.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/skills/screens/buttons/SkillRevealAnimation.h"
#include "game/skills/screens/tab/CharacterSkillsRevealConfig.h"
#include "game/skills/screens/tab/CharacterSkillsView.h"
#include "game/skills/screens/unlock/SkillRouletteMotionView.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr double Timeout = 10; // seconds
constexpr double MinSpinTime = 0.1;
constexpr double RevealMargin = 0.1;
constexpr double TimeWithoutAnimation = 1;
} // namespace

void SkillPurchaseMotion::Play(const std::shared_ptr<NewCharacterHandler>& critter, std::uint8_t slot) {
	if (!grid->FindButton(slot))
		return Log::Warning(Format("[CharacterSkillsViewController] Skill button is null at index {0}", slot));
	pendingCacheUpdate = characterService.UnlockSkill(critter->uniqueId(), slot);
	if (!pendingCacheUpdate) return End(slot);
	tooltipLocked = true;
	const CancellationToken cancellation = motion.Replace();
	Watch(slot, cancellation).Forget();
	Run(SkillInSlot(*critter, slot), slot, cancellation).Forget();
}

Task<> SkillPurchaseMotion::Run(
	std::shared_ptr<NewSkillHandler> skill, std::uint8_t slot, CancellationToken cancellation) {
	co_await Spin(skill, slot, cancellation);
	co_await Reveal(slot, cancellation);
	End(slot);

	const double autoHide = view->revealConfig->tooltipAutoHideAfterRevealSeconds;
	if (autoHide <= 0) co_return;
	co_await Delay(autoHide, cancellation);
	view->HideSkillPopupTooltip();
}

// Completes when the reveal should start, which may be before the roulette stops.
Task<> SkillPurchaseMotion::Spin(
	std::shared_ptr<NewSkillHandler> skill, std::uint8_t slot, CancellationToken cancellation) {
	const auto icons = Make<RouletteIcons>(skillRepository);
	const ScopeExit release([&] { icons->Dispose(); });
	co_await icons->UntilLoaded(cancellation);

	CoverButton(slot, skill->skillRank(), cancellation).Forget();
	Task<> roulette = view->skillRouletteMotionView->PlayMotion(
		ToColor(skill->rarity()), skill->iconProvider(), icons->providers(), cancellation);
	const double delay = view->revealConfig->revealStartDelayFromRouletteStart;
	if (delay < 0) {
		std::move(roulette).Forget();
		co_await Delay(std::max(MinSpinTime, view->revealConfig->estimatedRouletteDuration + delay), cancellation);
		co_return;
	}
	co_await std::move(roulette);
	if (delay > 0) co_await Delay(delay, cancellation);
}

Task<> SkillPurchaseMotion::CoverButton(std::uint8_t slot, std::uint8_t rank, CancellationToken cancellation) {
	const double delay = view->revealConfig->switchDelaySeconds;
	if (delay > 0) co_await Delay(delay, cancellation);
	if (!pendingCacheUpdate) co_return;
	grid->FindButton(slot)->SetEnabledLayout(rank);
	grid->FindButton(slot)->ShowCoverImage();
}

Task<> SkillPurchaseMotion::Reveal(std::uint8_t slot, CancellationToken cancellation) {
	const Ref<SkillRevealAnimation> animation = grid->FindButton(slot)->revealAnimation;
	if (animation) animation->ShowCoverImage();
	UpdateCache();
	grid->PauseCooldown(slot, static_cast<float>(view->revealConfig->cooldownPauseAfterRevealSeconds));
	grid->PlayRevealAnimation(slot);
	const double length = animation ? animation->EstimatedDuration() + RevealMargin : TimeWithoutAnimation;
	co_await Delay(length + view->revealConfig->tooltipDelayAfterRevealSeconds, cancellation);
}

// Cancelled by the next purchase, so it can end only its own.
Task<> SkillPurchaseMotion::Watch(std::uint8_t slot, CancellationToken cancellation) {
	co_await Delay(Timeout, cancellation);
	if (!tooltipLocked) co_return;
	Log::Warning("[CharacterSkillsViewController] Force unlocking tooltipLocked after 10s timeout");
	motion.Cancel();
	view->skillRouletteMotionView->object().SetActive(false);
	grid->FindButton(slot)->HideCoverImage();
	UpdateCache();
	End(slot);
}

void SkillPurchaseMotion::UpdateCache() {
	const auto update = std::exchange(pendingCacheUpdate, nullptr);
	if (!update) return;
	update();
	skillRevealed.Trigger();
}

void SkillPurchaseMotion::End(std::uint8_t slot) {
	tooltipLocked = false;
	ended.Set(slot);
}

void SkillPurchaseMotion::Dispose() {
	motion.Cancel();
	skillRevealed.Dispose();
	ended.Dispose();
	UpdateCache();
}

} // namespace critters
