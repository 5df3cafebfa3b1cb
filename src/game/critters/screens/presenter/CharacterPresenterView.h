#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/engine/motion/Operations.h"
#include "velmora/engine/sound/SoundRef.h"

namespace velmora {
class Animator;
class Image;
class ParticleSystem;
} // namespace velmora

namespace critters {

class AsyncImage;
class AudioViewController;
class CharacterInformationView;
class CharacterSkillButtonGridView;
class NewCharacterHandler;
class SkillTooltip;
class UiButton;

// A full-screen popup in which an egg hatches, coloured by the critter's rarity. After the animation, the critter's
// details bounce in.
class CharacterPresenterView final : public BaseAnimatedPopupView, public IOperations {
public:
	Ref<AsyncImage> critterImage;
	Ref<UiButton> keepButton;
	Ref<UiButton> backgroundButton;
	Ref<CharacterSkillButtonGridView> characterSkillButtonGrid;
	Ref<SkillTooltip> skillTooltip;

	// Call once. Rarer critters get more particles.
	void SetCharacter(const NewCharacterHandler& critter);
	void HatchCompleted();
	// Jumps to the end of the egg's animation.
	void SkipHatching();
	// Whether the critter's details have appeared.
	bool isRevealed() const { return bounce.isComplete(); }

	void Injected(AudioViewController& audioController) { audio = &audioController; }
	void List(Members& m) override;
	void ListOperations(Operations& operations) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	void PlayHatchSound();

	Ref<CharacterInformationView> characterInformationView;
	Ref<Image> sky;
	Ref<Image> ground;
	Ref<Animator> animator;
	SoundRef hatchSound;
	std::vector<Ref<Object>> motionTargets;
	std::vector<Ref<ParticleSystem>> particleSystems;
	double delayBetweenGroups = 0.2; // seconds
	double bounceDuration = 0.5;

	AudioViewController* audio = nullptr;
	Tween bounce;
};

} // namespace critters
