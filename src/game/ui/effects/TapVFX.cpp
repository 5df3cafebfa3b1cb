/*
 * Plays a pooled particle burst at each clicked position, and returns it to the pool when its
 * particles have died.
 */
#include "game/ui/effects/TapVFX.h"

#include "game/events/MouseClickedEvent.h"
#include "game/ui/widgets/Copies.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

namespace {
constexpr int MaxIdleBursts = 20;
}

void TapVFX::List(Members& m) { m("particleTemplate", particleTemplate); }

void TapVFX::OnCreated() {
	pool = Make<ObjectPool>([this]() -> Object& { return AddCopy(*particleTemplate, object()); }, MaxIdleBursts);
}

void TapVFX::OnEnabled() { subscription = MouseClickedEvent::Bind(this, &TapVFX::PlayAt); }

void TapVFX::PlayAt(const Vector3& position) {
	Object& burst = pool->Get();
	burst.transform().SetWorldPosition(position);
	playing.emplace_back(burst.FindInChildren<ParticleSystem>())->Play();
}

void TapVFX::OnUpdate() {
	// Looks at the oldest burst only, so at most one is released per frame.
	if (playing.empty() || playing.front()->isAlive()) return;
	// The pool handed out the particle system's parent, so that is what goes back.
	pool->Release(*playing.front()->object().parent());
	playing.pop_front();
}

} // namespace critters
