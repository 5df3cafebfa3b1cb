/*
 * Reveals a label's text by raising its count of visible characters each frame. Play resets the
 * count, OnUpdate advances it until isDone, and Finish then shows the whole text and raises the
 * event.
 */
#include "game/ui/widgets/TypeWriterEffect.h"

#include "velmora/engine/Time.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

void TypeWriterEffect::List(Members& m) {
	m("playOnStart", playOnStart)("textComponent", textComponent)("charsPerSecond", charsPerSecond);
}

bool TypeWriterEffect::isDone() const {
	// Asks the label and not the field, so that an early Finish also stops OnUpdate.
	return !textComponent || textComponent->visibleCharacters() >= textComponent->characterCount();
}

void TypeWriterEffect::Play() {
	visibleCharacters = 0;
	textComponent->SetVisibleCharacters(0);
	object().SetActive(true);
}

void TypeWriterEffect::PlayWithText(std::string_view text) {
	textComponent->SetText(text);
	Play();
}

void TypeWriterEffect::Finish() {
	textComponent->SetVisibleCharacters(textComponent->characterCount());
	completed.Trigger();
}

void TypeWriterEffect::OnStarted() {
	if (playOnStart) Play();
}

void TypeWriterEffect::OnUpdate() {
	if (isDone()) return;
	// Keeps the fraction between frames: at 100 characters per second, a frame of 0.016 s adds 1.6
	// characters.
	visibleCharacters += static_cast<float>(Clock().frameTime) * charsPerSecond;
	textComponent->SetVisibleCharacters(static_cast<int>(visibleCharacters));
	if (isDone()) Finish();
}

} // namespace critters
