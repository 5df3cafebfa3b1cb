#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

class AsyncImage;
class Label;
class TypeWriterEffect;
struct DialogueLine;

// A portrait above a speech panel whose line appears letter by letter. A tap shows the rest at once; the continue
// button comes when the line is complete.
class DialoguePopupView final : public BaseAnimatedPopupView {
public:
	void Present(const DialogueLine& line);
	IEventBinder<>& onContinuePressed() { return continueButton->clicked(); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;

private:
	Sequence PresentationSequence() override;
	Sequence DismissSequence() override;

	Ref<AsyncImage> characterImage;
	Ref<AsyncImage> critterImage;
	Ref<Label> characterName;
	Ref<TypeWriterEffect> dialogueWriter;
	Ref<UiButton> continueButton;
	Ref<Object> contentTransform;
	double presentedTime = 0; // seconds
};
