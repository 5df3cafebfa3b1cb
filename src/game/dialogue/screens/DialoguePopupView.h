#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace velmora {
class Label;
}

namespace critters {

class AsyncImage;
class TypeWriterEffect;
struct DialogueLine;

// A speaker's portrait above a panel, in which the text appears with a typewriter effect. A tap shows the complete
// text; then the continue button appears.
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

} // namespace critters
