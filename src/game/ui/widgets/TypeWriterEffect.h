#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// A typewriter effect: reveals a text letter by letter.
class TypeWriterEffect : public Component {
public:
	bool playOnStart = true;
	Ref<Label> textComponent;
	float charsPerSecond = 100;

	// Raised when the whole text is shown, and by every call of Finish.
	IEventBinder<>& onComplete() { return completed; }
	// Also true when there is no label.
	bool isDone() const;

	// Starts again from the first letter.
	void Play();
	void PlayWithText(std::string_view text);
	// Shows the remaining text at once.
	void Finish();

	void List(Members& m) override;
	void OnStarted() override;
	void OnUpdate() override;

private:
	float visibleCharacters = 0;
	BindableEvent<> completed;
};

} // namespace critters
