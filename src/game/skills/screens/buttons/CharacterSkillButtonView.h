#pragma once

#include "game/ui/widgets/UiButton.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Group;
class Image;
} // namespace velmora

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;
class NewSkillHandler;
class SkillRevealAnimation;

// The button for a skill slot: disabled, locked until a level, available for purchase, or purchased, with icon, rank
// and cooldown. Call ResetLayout before setting another layout, since layouts are added to each other.
class CharacterSkillButtonView final : public Component {
public:
	Ref<UiButton> selectionButton;
	Ref<SkillRevealAnimation> revealAnimation; // optional

	IEventBinder<>& onSelect() { return selected; }
	void ClearSelectionHandlers() { selected.Dispose(); }

	// Shows a skill and removes previous listeners. Hides the slot if there is no skill. Purchased skills show their
	// rank, locked ones the required level. Returns whether the critter can use the skill or learn it now.
	bool ShowSkill(const NewSkillHandler* shownSkill);

	// Hides all layouts and disables the button.
	void ResetLayout();
	void SetDisabledLayout() { disabledLayout->SetActive(true); }
	// Levels and ranks start at 0.
	void SetLockedLayout(std::int32_t level);
	void SetPurchaseLayout();
	void SetEnabledLayout(std::int32_t rank, bool playReveal = false);
	void SetIconProvider(std::shared_ptr<IAsyncSpriteProvider> provider);
	// Passive skills have a silver ring.
	void SetPassive(bool isPassive);
	void SwitchSelectionMask(bool shown) { selectionStateMask->SetActive(shown); }

	// The centre of the upper edge, in screen space.
	Vector2 tooltipPosition() const;

	// Shows the skill's cooldown until the next ResetLayout.
	void TrackCooldown(std::shared_ptr<NewSkillHandler> trackedSkill) { skill = std::move(trackedSkill); }
	void UpdateCooldown(float fraction);
	// Does not shorten a longer pause.
	void PauseCooldown(float seconds) { cooldownPauseTimer = std::max(cooldownPauseTimer, seconds); }

	// The cover hides a new skill until the reveal animation.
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

} // namespace critters
