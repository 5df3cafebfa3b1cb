#pragma once

#include "base/events/BindableEvent.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/ui/widgets/UiButton.h"

class AsyncImage;
class Group;
class IAsyncSpriteProvider;
class Image;
class NewSkillHandler;
class SkillRevealAnimation;

// One skill slot of a critter: disabled, locked until a level, up for purchase, or bought, with icon, rank and
// cooldown. Each look adds to what is there, so callers begin with ResetLayout.
class CharacterSkillButtonView final : public Component {
public:
	Ref<UiButton> selectionButton;
	Ref<SkillRevealAnimation> revealAnimation; // most buttons have none

	IEventBinder<>& onSelect() { return selected; }
	void ClearSelectionHandlers() { selected.Dispose(); }

	// Forgets who listened to the slot's presses, and hides the slot when there is no skill. Bought skills show their
	// rank, others the level that opens them. True for a bought one.
	bool ShowSkill(const NewSkillHandler* shownSkill);

	// No look at all, and not pressable.
	void ResetLayout();
	void SetDisabledLayout() { disabledLayout->SetActive(true); }
	// Levels and ranks count from 0.
	void SetLockedLayout(std::int32_t level);
	void SetPurchaseLayout();
	void SetEnabledLayout(std::int32_t rank, bool playReveal = false);
	void SetIconProvider(std::shared_ptr<IAsyncSpriteProvider> provider);
	// Passive skills have a silver ring.
	void SetPassive(bool isPassive);
	void SwitchSelectionMask(bool shown) { selectionStateMask->SetActive(shown); }

	// The middle of its upper edge, on the screen.
	Vector2 tooltipPosition() const;

	// The fill follows the skill until the next reset.
	void TrackCooldown(std::shared_ptr<NewSkillHandler> trackedSkill) { skill = std::move(trackedSkill); }
	void UpdateCooldown(float fraction);
	// A longer pause that is under way stays.
	void PauseCooldown(float seconds) { cooldownPauseTimer = std::max(cooldownPauseTimer, seconds); }

	// The cover hides a new skill until its reveal.
	void ShowCoverImage();
	void HideCoverImage();

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;

private:
	void HideLooks();

	Ref<AsyncImage> icon;
	Ref<Image> coolDownMask;
	Ref<Image> ring;
	Color activeRingColor;
	Color passiveRingColor;
	Ref<Object> disabledLayout;
	Ref<Object> lockedLayout;
	Ref<Object> enabledLayout;
	Ref<Object> purchaseLayout;
	Ref<Object> selectionStateMask;
	Ref<Label> skillRankLabel;
	Ref<Label> skillUnlockLevelLabel;

	std::shared_ptr<NewSkillHandler> skill;
	float cooldownPauseTimer = 0;
	BindableEvent<> selected;
};
