/*
 * Plays the wind particles in the Walking state and stops them in every other. SetGameState only
 * stores the state; OnUpdate compares it with the effect and acts only on a difference, so a
 * running effect isn't started again.
 */
#pragma once

#include "game/battle/simulation/GameState.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

// Shows a wind effect while the party walks.
class WindController : public Component {
public:
	Ref<ParticleSystem> particleSystem;

	void SetGameState(GameState state) { gameState = state; }

	void List(Members& m) override { m("particleSystem", particleSystem); }
	void OnUpdate() override {
		const bool blows = gameState == GameState::Walking;
		if (blows == particleSystem->isPlaying()) return;
		if (blows)
			particleSystem->Play();
		else
			particleSystem->Stop();
	}

private:
	GameState gameState{};
};

} // namespace critters
