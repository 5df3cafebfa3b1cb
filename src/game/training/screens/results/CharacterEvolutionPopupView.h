#pragma once

#include "game/training/screens/results/BounceIn.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/engine/motion/Operations.h"
#include "velmora/engine/sound/SoundRef.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class Animator;
class Label;
class ParticleSystem;
} // namespace velmora

namespace critters {

class AsyncImage;
class AudioViewController;
class CharacterInformationView;
class IAsyncSpriteProvider;
class NewCharacterHandler;
class UiButton;

// Celebrates a new rank: an evolution clip may turn a baby into its adult form, and then rows compare the old and new
// stats.
class CharacterEvolutionPopupView final : public BaseAnimatedPopupView, public IOperations {
public:
	struct RankValues {
		std::int32_t maxLevel = 0; // counts from 0
		std::int32_t power = 0;
		std::int32_t hp = 0;
		std::int32_t attack = 0;
		std::int32_t defense = 0;
	};

	Ref<UiButton> tapToContinueButton;

	void Setup(
		const std::shared_ptr<NewCharacterHandler>& critter, const RankValues& former, const RankValues& reached);
	// With a baby's image, the evolution clip is played first.
	Task<> PlayAnimation(std::shared_ptr<IAsyncSpriteProvider> babyCharacterProvider, CancellationToken cancellation);
	// Skips from the clip to the rows, or from the rows to the end. Returns true in the second case.
	bool SkipAnimation();

	void Injected(AudioViewController& audioController) { audio = &audioController; }
	void List(Members& m) override;
	void ListOperations(Operations& operations) override;
	void OnDestroyed() override;

private:
	struct Comparison {
		Ref<Label> former;
		Ref<Label> reached;

		void Show(std::int32_t formerValue, std::int32_t reachedValue) const;
		void List(Members& m);
	};

	void StartEvolution(const std::shared_ptr<IAsyncSpriteProvider>& babyCharacterProvider);
	void PlayEvolutionSound();
	void OnAnimationEnd();
	void ShowEvolutionImages(bool shown);

	Ref<CharacterInformationView> characterInformationView;
	Ref<AsyncImage> animatedCharacterImage; // bounces in with the rows if there is no clip
	Ref<AsyncImage> babyCharacterImage;
	Ref<AsyncImage> babyCharacterImageFX;
	Ref<AsyncImage> characterImage;
	Ref<AsyncImage> characterImageFX;
	Comparison maxLevel;
	Comparison power;
	Comparison hp;
	Comparison attack;
	Comparison defense;
	Ref<Animator> animator;
	std::vector<Ref<Object>> motionTargets;
	std::vector<Ref<ParticleSystem>> particles;
	SoundRef evolutionSound;
	AudioViewController* audio = nullptr;
	BounceIn bounceIn;
	Tween sequence;
};

} // namespace critters
