#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

namespace critters {

class SkillDescriptionTagReader;

// Explains a link in a text (a glossary term or a skill's value) when the player taps it. A second tap on the same link
// hides the tooltip.
class DescriptionTooltipView : public BaseTooltip {
public:
	Ref<Label> description;
	float yOffset = 25; // distance above the tap

	// Sets the text whose links are explained. Required before anything is shown.
	void Setup(Ref<Label> text) { trackedText = text; }
	// An empty text hides the tooltip. With localize, the text in lower case is the localization key.
	void Present(const std::string& text, Vector2 position, bool localize);
	void HideTooltip();

	void HandlePointerClick(const Pointer& pointer);
	// Links that name a value of the skill are resolved by the reader; all others are localization keys.
	void HandlePointerClickWithSkill(const Pointer& pointer, SkillDescriptionTagReader& reader);

	void List(Members& m) override;
	void OnCreated() override;

private:
	Task<> PresentWhenLaidOut(Vector2 position, CancellationToken cancellation);
	std::string LinkAt(const Pointer& pointer) const;

	Ref<Label> trackedText;
	std::string currentDescription;
	CancellationSource pendingPresentation;
};

} // namespace critters
