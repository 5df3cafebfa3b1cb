#pragma once

#include "engine/motion/Tween.h"
#include "engine/picture/Image.h"

// Sweeps a bright band across images. All that shine follow one shared loop, so they move in step and a hundred of them
// cost no more tweens than one.
class ShinyMotionController : public Component {
public:
	std::vector<Ref<Image>> shinyEffects;
	bool autoStart = true;

	void StartShiny() { shining = true; }
	void StopShiny();
	// One sweep now, whether it follows the loop or not.
	void ShineOnce();
	bool isShining() const { return shining.value_or(autoStart); }

	// Starts the shared loop anew; each run of the game does.
	static void SetupGlobalSequence();
	static void ResetStatics();

	void List(Members& m) override;
	void OnUpdate() override;
	void OnDestroyed() override { oneShot.Kill(); }

private:
	void SetLocation(float location);

	std::optional<bool> shining; // until somebody says, autoStart decides
	Tween oneShot;
};
