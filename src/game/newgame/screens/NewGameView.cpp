/*
 * Plays the introduction step by step and then lets the player pick a starter critter. Pressing a
 * card only raises onSelectCritter. The highlight and the picture change when the receiver calls
 * SetSelectedCritter. Three tweens are kept as members, so that a new selection or the end of the
 * view can stop the ones still running.
 */
#include "game/newgame/screens/NewGameView.h"

#include "game/critters/screens/cards/CritterSelectionButton.h"
#include "game/skills/screens/tab/CharacterSkillsView.h"
#include "game/ui/widgets/TypeWriterEffect.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Figure.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"

namespace critters {

namespace {

constexpr double PanelFadeTime = 0.5;
constexpr float SelectedScale = 1.2f;
constexpr double ScaleTime = 0.2;
constexpr double SwapOutTime = 0.1;
constexpr double SwapInTime = 0.2;

} // namespace

void NewGameView::List(Members& m) {
	m("animator", animator)("speechPanels", speechPanels)("critterSelectionPanel", critterSelectionPanel);
	m("selectedArea", selectedArea)("characterImage", characterImage)("characterName", characterName);
	m("backgroundButton", backgroundButton)("continueButton", continueButton)("confirmButton", confirmButton);
	m("skipButton", skipButton)("skipTutorialsButton", skipTutorialsButton);
	m("typeWriterEffects", typeWriterEffects)("speechClips", speechClips);
	m("critterSelectionButtons", critterSelectionButtons)("characterSkillsView", characterSkillsView);
}

void NewGameView::OnCreated() {
	ShowSkipFtueButton(false);
	SwitchConfirmationButton(false);
	for (const auto& typeWriter : typeWriterEffects)
		typeWriter->onComplete().Bind(this, [this] { onTextPresentationComplete.Trigger(); });
	// The index is captured by value, so each button keeps its own number after the loop has moved
	// on.
	for (std::int32_t index = 0; const auto& button : critterSelectionButtons) {
		button->onPress().Bind(this, [this, index] { SetSelectedCardIndex(index); });
		++index;
	}
}

// The tweens refer to widgets of this view and must not run on after it.
void NewGameView::OnDestroyed() {
	panelSequence.Kill();
	buttonScalingSequence.Kill();
	selectedCritterSwapSequence.Kill();
}

void NewGameView::Play(std::int32_t step) {
	continueButton->object().SetActive(false);
	// Only the text of this step stays active: for step 2, the third one, together with the clip
	// "Ftue_2".
	for (std::int32_t index = 0; const auto& typeWriter : typeWriterEffects)
		typeWriter->object().SetActive(index++ == step);
	// A step without a typewriter effect makes at() throw.
	typeWriterEffects.at(static_cast<std::size_t>(step))->Play();
	animator->Play(GetAnimatorClip(step));
}

void NewGameView::FinishStep(std::int32_t step) {
	TypeWriterEffect& typeWriter = *typeWriterEffects.at(static_cast<std::size_t>(step));
	// Nothing is left to finish if the step's text isn't showing or is already complete.
	if (!typeWriter.isActive() || typeWriter.isDone()) return;
	typeWriter.Finish();
	// Restarts the step's clip at its end, so the animation catches up with the finished text.
	animator->Play(GetAnimatorClip(step), 1);
}

void NewGameView::ShowContinueButton() { continueButton->object().SetActive(true); }

void NewGameView::ShowSkipFtueButton(bool state) { skipTutorialsButton->object().SetActive(state); }

void NewGameView::SwitchConfirmationButton(bool state) { confirmButton->object().SetActive(state); }

void NewGameView::PlaySelectionComplete() { animator->Play("Ftue_selection_complete"); }

void NewGameView::ShowCritterSelectionPanel() {
	// Takes input away from the speech panels at once, although they stay visible during the fade.
	speechPanels->SetInteractable(false);
	// Made transparent before it is activated, so that it doesn't flash up at full opacity.
	critterSelectionPanel->SetAlpha(0);
	critterSelectionPanel->object().SetActive(true);
	// The fades run one after the other: 0.5 s out, then 0.5 s in. The speech panels are therefore
	// deactivated after 1 s.
	panelSequence = Sequence()
						.Append(FadeTo(*speechPanels, 0, PanelFadeTime))
						.Append(FadeTo(*critterSelectionPanel, 1, PanelFadeTime));
	// Captures the reference instead of this, and checks it in case the panels are gone by then.
	panelSequence.WhenCompleted([panels = speechPanels] {
		if (panels) panels->object().SetActive(false);
	});
}

Object& NewGameView::CardHolder(std::int32_t index) const {
	return *critterSelectionButtons.at(static_cast<std::size_t>(index))->cardParent;
}

void NewGameView::SetSelectedCardIndex(std::int32_t index) {
	// Pressing the chosen card again does nothing. The index starts at -1, so the first press on
	// any card gets through.
	if (index != lastSelectedCritterButtonIndex) onSelectCritter.Trigger(index);
}

void NewGameView::SetSelectedCritter(
	Sprite sprite, std::int32_t index, std::string name, std::function<void()> onTransition) {
	// The buttons react immediately, while the picture may have to fade out first.
	HighlightButton(index);
	// The arguments are captured by copy, since the callback can run after this method has
	// returned.
	const auto swap = WhileAlive(this, [=, this] {
		onTransition();
		characterImage->SetSprite(sprite);
		characterName->SetText(name);
	});
	// Stops an earlier swap first, so that two sequences don't fade the same area at once.
	selectedCritterSwapSequence.Kill();
	Sequence sequence;
	// A visible area, even one left at 0.4 by an interrupted fade, is faded out before its content
	// changes, for 0.3 s in all. An area at 0 is changed at once and only fades in, which takes
	// 0.2 s.
	if (selectedArea->alpha() > 0)
		sequence.Append(FadeTo(*selectedArea, 0, SwapOutTime)).AppendCallback(swap);
	else
		swap();
	selectedCritterSwapSequence = sequence.Append(FadeTo(*selectedArea, 1, SwapInTime));
}

// All buttons are animated, since a quick selection may have interrupted an earlier animation.
void NewGameView::HighlightButton(std::int32_t index) {
	// Remembered here so that SetSelectedCardIndex can ignore another press on the same card.
	lastSelectedCritterButtonIndex = index;
	buttonScalingSequence.Kill();
	Sequence scaling;
	for (std::int32_t i = 0; const auto& button : critterSelectionButtons) {
		const bool isChosen = i++ == index;
		if (isChosen)
			button->SetSelected();
		else
			button->SetNotSelected();
		// Inserting at time 0 runs the animations side by side, so three buttons take 0.2 s
		// together. Appending them would take 0.6 s.
		scaling.Insert(0, ScaleTo(button->object(), isChosen ? SelectedScale : 1, ScaleTime));
	}
	buttonScalingSequence = scaling;
}

} // namespace critters
