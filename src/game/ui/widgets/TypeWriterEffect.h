#pragma once

#include "base/events/BindableEvent.h"
#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/text/Label.h"

// Lets a text appear letter by letter.
class TypeWriterEffect : public Component {
public:
	bool playOnStart = true;
	Ref<Label> textComponent;
	float charsPerSecond = 100;

	// Raised when the whole text shows, also by each call of Finish.
	IEventBinder<>& onComplete() { return completed; }
	// Also without a label.
	bool isDone() const;

	// From the first letter on.
	void Play();
	void PlayWithText(std::string_view text);
	// Shows the rest at once.
	void Finish();

	void List(Members& m) override;
	void OnStarted() override;
	void OnUpdate() override;

private:
	float visibleCharacters = 0;
	BindableEvent<> completed;
};
