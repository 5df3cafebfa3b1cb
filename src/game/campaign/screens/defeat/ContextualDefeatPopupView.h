#pragma once

#include "game/icons/IAsyncSpriteProvider.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// First shows only that the battle is lost; then the panel grows to show the suggestions.
class ContextualDefeatPopupView final : public BaseAnimatedPopupView {
public:
	void AddOption(const std::string& descriptionKey, std::shared_ptr<IAsyncSpriteProvider> icon,
		std::function<void()> selectionCallback);
	void Present();
	IEventBinder<>& onOkay() { return okayButton->clicked(); }

	void List(Members& m) override;
	void OnDestroyed() override;

private:
	Ref<Rectangle> targetTransform; // invisible; has the size that the options need
	Ref<Rectangle> animatedTransform;
	Ref<UiButton> okayButton;
	TemplateRef optionTemplate;
	Ref<Object> optionsContainer;
	Tween presentationSequence;
};

} // namespace critters
