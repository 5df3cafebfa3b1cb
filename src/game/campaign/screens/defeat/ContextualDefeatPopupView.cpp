#include "game/campaign/screens/defeat/ContextualDefeatPopupView.h"

#include "game/campaign/screens/defeat/DefeatOptionButton.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"

namespace critters {

namespace {

constexpr double PauseTime = 1; // seconds
constexpr double GrowTime = 0.8;
constexpr double OptionsDelay = 0.2;
constexpr double OptionsTime = 0.5;

} // namespace

void ContextualDefeatPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("targetTransform", targetTransform)("animatedTransform", animatedTransform)("okayButton", okayButton);
	m("optionTemplate", optionTemplate)("optionsContainer", optionsContainer);
}

void ContextualDefeatPopupView::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	presentationSequence.Kill();
}

void ContextualDefeatPopupView::AddOption(const std::string& descriptionKey, std::shared_ptr<IAsyncSpriteProvider> icon,
	std::function<void()> selectionCallback) {
	DefeatOptionButton& option = *optionTemplate.Instantiate(optionsContainer.get()).Find<DefeatOptionButton>();
	option.Setup(descriptionKey, std::move(icon), std::move(selectionCallback));
}

void ContextualDefeatPopupView::Present() {
	targetTransform->SettleNow();
	Sequence sequence;
	sequence.AppendPause(PauseTime);
	sequence.Append(SizeTo(*animatedTransform, targetTransform->size(), GrowTime).SetEasing(Easing::OutCubic));
	sequence.Join(
		MoveAnchoredTo(*animatedTransform, targetTransform->anchoredPosition(), GrowTime).SetEasing(Easing::OutCubic));
	for (Object* option : optionsContainer->children()) {
		option->transform().SetScale(0);
		sequence.Insert(PauseTime + OptionsDelay, ScaleTo(*option, 1, OptionsTime).SetEasing(Easing::OutBack));
	}
	presentationSequence = sequence;
}

} // namespace critters
