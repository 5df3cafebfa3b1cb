#pragma once

#include "engine/motion/Tween.h"
#include "engine/picture/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/sound/SoundRef.h"
#include "game/events/Signal.h"

class Animator;
class Button;
class CharacterSkillsView;
class CritterSelectionButton;
class Figure;
class Group;
class Label;
class Object;
class TypeWriterEffect;

// The first screen of a new player: a story in spoken steps, then the choice of a starter. Each step is a clip of its
// animator, a text that is typed and a line that is spoken.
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
	std::vector<Ref<TypeWriterEffect>> typeWriterEffects; // by step
	std::vector<SoundRef> speechClips;
	std::vector<Ref<CritterSelectionButton>> critterSelectionButtons; // by starter
	Ref<CharacterSkillsView> characterSkillsView;

	Signal<> onTextPresentationComplete;
	Signal<std::int32_t> onSelectCritter;

	std::int32_t GetSpeechSteps() const { return static_cast<std::int32_t>(speechClips.size()); }
	const SoundRef& GetClip(std::int32_t step) const { return speechClips.at(static_cast<std::size_t>(step)); }
	static std::string GetAnimatorClip(std::int32_t step) { return "Ftue_" + std::to_string(step); }
	void Play(std::int32_t step);
	// Shows the rest of its text and the end of its clip.
	void FinishStep(std::int32_t step);
	void ShowContinueButton();
	void ShowSkipFtueButton(bool state);

	void ShowCritterSelectionPanel();
	// The parent of that starter's card.
	Object& CardHolder(std::int32_t index) const;
	// `onTransition` runs while nothing is seen of the chosen critter.
	void SetSelectedCritter(Sprite sprite, std::int32_t index, std::string name, std::function<void()> onTransition);
	// As a press on that button.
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
