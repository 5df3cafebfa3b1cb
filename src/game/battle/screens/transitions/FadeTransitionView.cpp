/*
 * Wipes three layers over the battle by animating their fill amount. Enter fills them from 0 to 1
 * and leaves them enabled; Exit empties them in reverse layer order and then disables them. Both
 * prepare the layers first and pass the new tween through Replace, which sets its speed and ends
 * the former one.
 */
#include "game/battle/screens/transitions/FadeTransitionView.h"

#include "game/battle/simulation/GameplaySimulator.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {

// The first layer takes the whole duration, the other two start after the delay.
Tween Sweep(const std::array<Image*, 3>& layers, float fill, Easing easing, float duration, float delay) {
	// With a duration of 0.3 and a delay of 0.05, the layers run from 0 to 0.3, from 0.05 to 0.3
	// and from 0.05 to 0.25 seconds.
	return Sequence()
		.Insert(0, FillTo(*layers[0], fill, duration).SetEasing(easing))
		.Insert(delay, FillTo(*layers[1], fill, duration - delay).SetEasing(easing))
		.Insert(delay, FillTo(*layers[2], fill, duration - 2 * delay).SetEasing(easing));
}

} // namespace

void FadeTransitionView::List(Members& m) {
	m("layer1", layer1)("layer2", layer2)("layer3", layer3)("enterEase", enterEase)("exitEase", exitEase);
	m("enterDuration", enterDuration)("enterDelay", enterDelay)("exitDuration", exitDuration)("exitDelay", exitDelay);
}

Tween FadeTransitionView::Enter(Side from) {
	PrepareLayers(0, from);
	return Replace(Sweep({layer1.get(), layer2.get(), layer3.get()}, 1, enterEase, enterDuration, enterDelay));
}

Tween FadeTransitionView::Exit(Side towards) {
	PrepareLayers(1, towards);
	Tween wipe = Sweep({layer3.get(), layer2.get(), layer1.get()}, 0, exitEase, exitDuration, exitDelay);
	// The check covers a view that is destroyed before the wipe completes.
	return Replace(wipe.WhenCompleted([self = Ref<FadeTransitionView>(this)] {
		if (self) self->HideLayers();
	}));
}

void FadeTransitionView::PrepareLayers(float fill, Side origin) {
	// In a wide window the scenery is wider than the interface.
	object().transform().rectangle()->SetWidth(Screen::visible().width);
	for (const Ref<Image>& layer : {layer1, layer2, layer3}) {
		// The fill is anchored at the given side: on Enter the colour grows from there, on Exit it
		// shrinks back towards it.
		layer->SetFill(Fill::Horizontal, origin == Side::Right);
		layer->SetFillAmount(fill);
		layer->SetEnabled(true);
	}
}

void FadeTransitionView::HideLayers() {
	for (const Ref<Image>& layer : {layer1, layer2, layer3}) layer->SetEnabled(false);
}

// The former tween is killed last: its awaiters resume immediately and may start another transition.
Tween FadeTransitionView::Replace(Tween wipe) {
	// A speed of 0 would freeze the wipe and whoever waits for it, so 1 is the minimum. At speed 2
	// a wipe of 0.3 seconds takes 0.15. The speed is read here once, so a later change does not
	// affect a running wipe.
	wipe.SetTimeScale(std::max(GameplaySimulator::speed(), 1));
	std::exchange(sequence, wipe).Kill();
	return wipe;
}

} // namespace critters
