#pragma once

#include "engine/scene/ReferenceDescriptor.h"
#include "game/events/Signal.h"

class CharacterWalk;
class Label;
class TypeWriterEffect;

// A speech bubble over a fighter. It types its line, lingers, and then asks to be released; the battle screen pools it.
class ConversationBubble : public Component {
public:
	Ref<Label> popupText;
	Ref<TypeWriterEffect> typeWriterEffect;

	// Raised in every frame from the end of the speech, or of the speaker, until the bubble is deactivated.
	Signal<> onSpeechComplete;

	// It floats so many world units above the speaker's body.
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
