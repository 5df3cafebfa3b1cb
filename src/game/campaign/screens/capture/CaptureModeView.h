#pragma once

#include "game/events/Signal.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Image;
class Label;
class Object;
} // namespace velmora

namespace critters {

class IGameplayReader;
class UiButton;

// The controls of a capture: first the time left to defeat the wild critter, then the choice to capture or skip it,
// with a time bar. The times are only displayed; the game flow ends the capture.
class CaptureModeView final : public Component {
public:
	Ref<Object> root;
	Ref<Object> battleTimerRoot;
	Ref<Object> captureOptionsRoot;
	Ref<Label> timerText;
	Ref<Image> timerSliderFill;
	Ref<UiButton> captureButton;
	Ref<UiButton> skipButton;

	// Raised only between Setup and ExitCaptureMode.
	Signal<> onCapturePressed;
	Signal<> onSkipPressed;

	// A time of zero stands for no limit.
	void Setup(TimeSpan battleTimer);
	void SetBattleTimer(TimeSpan time);
	void SetCaptureTimer(TimeSpan time);
	void HideOptions();
	// Also removes listeners that others have added to the buttons.
	void ExitCaptureMode();
	void OnCharmAmountChanged(std::int64_t charms);

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;
	void Injected(const IGameplayReader& reader) { gameplay = &reader; }

private:
	void ShowTimeLeft();

	const IGameplayReader* gameplay = nullptr;
	double secondsLeft = 0;
	double captureSeconds = 0;
	bool inCaptureMode = false;
	bool battling = false;
};

} // namespace critters
