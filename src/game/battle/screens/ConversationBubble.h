#pragma once

#include "game/events/Signal.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Label;
}

namespace critters {

class CharacterWalk;
class TypeWriterEffect;

// A speech bubble over a fighter. It types its text, waits, and raises onSpeechComplete. The battle screen keeps the
// bubbles in an object pool.
class ConversationBubble : public Component {
public:
	Ref<Label> popupText;
	Ref<TypeWriterEffect> typeWriterEffect;

	// Raised every frame after the speech has ended or the speaker is gone, until the bubble is deactivated.
	Signal<> onSpeechComplete;

	// height is the distance above the centre of the speaker's body, in world units.
	void Setup(std::string_view text, CharacterWalk& character, float height);

	void List(Members& m) override;
	void OnCreated() override;
	void OnLateUpdate() override;

private:
	void Follow();

	Ref<CharacterWalk> targetCharacter;
	float height = 1;
	float extraLifetime = 0;
	bool speechComplete = false;
};

} // namespace critters
