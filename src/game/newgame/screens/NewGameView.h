#pragma once

#include "game/events/Signal.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/sound/SoundRef.h"

namespace velmora {
class Animator;
class Button;
class Figure;
class Group;
class Label;
class Object;
} // namespace velmora

namespace critters {

class CharacterSkillsView;
class CritterSelectionButton;
class TypeWriterEffect;

// The first screen for new players: an introduction in several steps, then the choice of a starter critter. Each step
// consists of an animation, a text with a typewriter effect, and a spoken line.
class NewGameView final : public Component {
public:
	Ref<Animator> animator;
	Ref<Group> speechPanels;
	Ref<Group> critterSelectionPanel;
	Ref<Group> selectedArea;
	Ref<Figure> characterImage;
	Ref<Label> characterName;
	Ref<Button> backgroundButton;
	Ref<Button> continueButton;
	Ref<Button> confirmButton;
	Ref<Button> skipButton;
	Ref<Button> skipTutorialsButton;
	std::vector<Ref<TypeWriterEffect>> typeWriterEffects; // indexed by step
	std::vector<SoundRef> speechClips;
	std::vector<Ref<CritterSelectionButton>> critterSelectionButtons; // indexed by starter critter
	Ref<CharacterSkillsView> characterSkillsView;

	Signal<> onTextPresentationComplete;
	Signal<std::int32_t> onSelectCritter;

	std::int32_t GetSpeechSteps() const { return static_cast<std::int32_t>(speechClips.size()); }
	const SoundRef& GetClip(std::int32_t step) const { return speechClips.at(static_cast<std::size_t>(step)); }
	static std::string GetAnimatorClip(std::int32_t step) { return "Ftue_" + std::to_string(step); }
	void Play(std::int32_t step);
	// Shows the complete text and the end of the animation.
	void FinishStep(std::int32_t step);
	void ShowContinueButton();
	void ShowSkipFtueButton(bool state);

	void ShowCritterSelectionPanel();
	// The parent of the card for this starter critter.
	Object& CardHolder(std::int32_t index) const;
	// onTransition is called while the picture is faded out.
	void SetSelectedCritter(Sprite sprite, std::int32_t index, std::string name, std::function<void()> onTransition);
	// Has the same effect as pressing the button.
	void SetSelectedCardIndex(std::int32_t index);
	void SwitchConfirmationButton(bool state);
	void PlaySelectionComplete();

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	void HighlightButton(std::int32_t index);

	std::int32_t lastSelectedCritterButtonIndex = -1;
	Tween panelSequence;
	Tween buttonScalingSequence;
	Tween selectedCritterSwapSequence;
};

} // namespace critters
