#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Image.h"

namespace critters {

// Moves a bright band across images. All instances follow one shared tween, so they stay in step, and many cost no more
// than one.
class ShinyMotionController : public Component {
public:
	std::vector<Ref<Image>> shinyEffects;
	bool autoStart = true;

	void StartShiny() { shining = true; }
	void StopShiny();
	// Plays one sweep now, independently of the shared loop.
	void ShineOnce();
	bool isShining() const { return shining.value_or(autoStart); }

	// Restarts the shared loop. Called at the start of each run of the game.
	static void SetupGlobalSequence();
	static void ResetStatics();

	void List(Members& m) override;
	void OnUpdate() override;
	void OnDestroyed() override { oneShot.Kill(); }

private:
	void SetLocation(float location);

	std::optional<bool> shining; // empty until StartShiny or StopShiny; autoStart applies until then
	Tween oneShot;
};

} // namespace critters
