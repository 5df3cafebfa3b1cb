/*
 * Shows a line of dialogue with its speaker and types out the text. Present fills in portrait,
 * name and text and starts the typewriter, whose completion reveals the continue button. A tap
 * during typing completes the text at once, but only after a short guard time. The two sequences
 * animate the popup in and out and report to the base class when they are done.
 */
#include "game/dialogue/screens/DialoguePopupView.h"

#include "game/dialogue/screens/DialogueLine.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/TypeWriterEffect.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Input.h"
#include "velmora/platform/localization/LocalizationArguments.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// In seconds. Prevents the tap that closed the previous line from skipping this one.
constexpr double SkipGuardTime = 0.8;
constexpr double OpenTime = 0.3;
constexpr double ShrinkTime = 0.25;
// Shorter than ShrinkTime, so the popup is fully transparent 0.05 seconds before it has finished
// shrinking.
constexpr double FadeOutTime = 0.2;

} // namespace

void DialoguePopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("characterImage", characterImage)("critterImage", critterImage)("characterName", characterName);
	m("dialogueWriter", dialogueWriter)("continueButton", continueButton)("contentTransform", contentTransform);
}

void DialoguePopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	// Stays hidden until the writer completes. The texts are cleared so that nothing from the
	// layout is visible before the first line.
	continueButton->SetActive(false);
	dialogueWriter->textComponent->SetText("");
	characterName->SetText("");
	characterImage->SetEnabled(false);
	dialogueWriter->onComplete().Bind(this, [this] { continueButton->SetActive(true); });
}

void DialoguePopupView::Present(const DialogueLine& line) {
	(line.isCritter ? critterImage : characterImage)->SetProvider(line.spriteProvider);
	// Just one of the two portraits is enabled, so a change of speaker type also removes the other
	// one.
	critterImage->SetEnabled(line.isCritter);
	characterImage->SetEnabled(!line.isCritter);
	// A critter's name is plain text, not a localization key.
	if (line.isCritter && !Localizer::FindRawText(line.nameKey))
		characterName->SetText(line.nameKey);
	else
		Localizer::ApplyLocalization(characterName, line.nameKey);
	Localizer::ApplyLocalization(dialogueWriter->textComponent,
		LocalizationArguments(line.dialogueKey, {line.dialogueArgs.begin(), line.dialogueArgs.end()}));
	dialogueWriter->Play();
	// The typewriter effect does not complete by itself for an empty text.
	if (dialogueWriter->isDone()) dialogueWriter->Finish();
}

void DialoguePopupView::OnUpdate() {
	// With presentedTime at 0.5 a tap is ignored, at 1.0 it completes the text.
	if (presentedTime > SkipGuardTime && Input::Current().pressBegan()) return dialogueWriter->Finish();
	presentedTime += Clock().frameTime;
}

Sequence DialoguePopupView::PresentationSequence() {
	// Set while the sequence is being built, so the popup is not seen at full size before the
	// motion begins.
	contentTransform->transform().SetScale(0);
	viewGroup->SetAlpha(0);
	return Sequence()
		.Append(ScaleTo(*contentTransform, 1, OpenTime).SetEasing(Easing::OutBack))
		.Join(FadeTo(*viewGroup, 1, OpenTime))
		.AppendCallback(WhileAlive(this, [this] { OpenAnimationFinished(); }));
}

Sequence DialoguePopupView::DismissSequence() {
	// Comes first, so that the popup takes no more input while it closes.
	SetInteractable(false);
	return Sequence()
		.Append(ScaleTo(*contentTransform, 0, ShrinkTime).SetEasing(Easing::OutQuad))
		.Join(FadeTo(*viewGroup, 0, FadeOutTime))
		.AppendCallback(WhileAlive(this, [this] { CloseAnimationFinished(); }));
}

} // namespace critters
